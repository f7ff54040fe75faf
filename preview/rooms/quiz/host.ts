/*
 * Gives the host a shareScore method that ignores its arguments and returns a fixed address.
 */
import type { StandInHost } from '../../host';

export function install(host: StandInHost): void {
  host.methods.shareScore = () => 'https://store.example/apps/quorvel-cafe';
}
