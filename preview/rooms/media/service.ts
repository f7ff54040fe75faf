/*
 * Gathers the media handlers into one table of paths and one of service methods.
 */
import { audioPaths } from './audioServices';
import { photoPaths } from './photoServices';
import { getVimeoJson, videoPaths } from './videoServices';

export const services = { 'utility-soap': { getVimeoJson } };

/**
 * On equal keys the later table would win, so paths must differ between the three.
 */
export const paths = { ...audioPaths, ...photoPaths, ...videoPaths };
