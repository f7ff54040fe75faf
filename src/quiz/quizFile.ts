/** The XML file in which the service publishes a quiz. */
import { childrenIn, elementsIn, textIn } from '../platform/definition';
import { secured } from '../platform/service';
import { settings } from '../platform/settings';
import { fetchDocument } from '../platform/web';
import { youtubeId } from '../ui/youtube';

const SETTINGS = [
  'title',
  'welcometext',
  // The labels of the buttons
  'startbutton',
  'submit',
  'nextbutton',
  'prevbutton',
  'skip',
  'finishbutton',
  // How many questions are asked, and in how many seconds
  'randomQuestion',
  'time',
  // "1" shows the three hints
  'showhint',
  'singlechoice',
  'multiplechoice',
  'order',
  'passingscore',
  'resultscreentitle',
  'resultscreenresultline',
] as const;

export type QuizSettings = Record<(typeof SETTINGS)[number], string>;

export interface QuizFile {
  settings: QuizSettings;
  questions: Element[];
}

export const fetchQuiz = async (address: string): Promise<QuizFile> =>
  readQuiz(await fetchDocument(secured(address), { body: '' }));

function readQuiz(document: Document): QuizFile {
  const below = (name: string) => elementsIn(document, name).filter((element) => element.closest('quiz'));
  const entries = SETTINGS.map((name) => [name, joinedText(below(name))]);
  return { settings: Object.fromEntries(entries), questions: below('question') };
}

export const joinedText = (elements: Element[]): string =>
  elements.map((element) => element.textContent).join('');

/** The text of a question or an answer is its first node, whatever that is. */
export const ownText = (element: Element): string => element.firstChild?.textContent ?? '';

export const answersOf = (question: Element): Element[] => childrenIn(question, 'answer');

export function mediaOf(question: Element) {
  const address = (name: string) => textIn(question, name).trim();
  const video = address('videourl');
  return {
    image: onProductionHost(address('media')),
    video: /youtube|youtu\.be/.test(video)
      ? `https://${settings.youtubeSiteHost}/embed/${getId(video)}`
      : video,
    audio: address('audiourl'),
    mediaType: address('mediaActive'),
  };
}

const getId = (url: string): string => youtubeId(url) ?? 'error';

/** Quizzes that were made on the development host name it in their addresses. */
export function onProductionHost(address: string): string {
  const { quizDevelopmentLabel: from, quizProductionLabel: to } = settings;
  return from && to ? address.replace(from, () => to) : address;
}
