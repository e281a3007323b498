#!/usr/bin/env python3
"""Kills a server at random moments while six people play, and starts it again each time:

    tests/server/kills.py build/release/chalkline NEW_FOLDER [KILLS]

Whoever gets no answer sends the same request again, as the game does. At the end every wallet and every count must show
each match once."""
import http.client, json, random, sqlite3, subprocess, sys, threading, time
from player import TIEBREAK, Player

PLAYERS, PORT, COINS, PRICE = 6, 1400, 1_000_000, 1
program, folder, kills = sys.argv[1], sys.argv[2], int(sys.argv[3]) if len(sys.argv) > 3 else 60


class StubbornPlayer(Player):
    lost = matches = 0

    def post(self, route, body):
        while True:
            try:
                return super().post(route, body)
            except (OSError, http.client.HTTPException):
                self.lost += 1
                self.line.close()
                time.sleep(0.02)

    def play(self):
        while not is_over.is_set():
            self.ask("OnFriendlyStarted", Sets=None, Games=None)
            left = TIEBREAK | {"Canceled": True}  # any other match takes its time
            self.ask("SavePlayedFriendly", Score0=7, Score1=4, MatchTime=0, Stats=left)
            self.matches += 1


def serve():
    server = subprocess.Popen([program, "--serve", str(PORT), "--server-data", folder], stdout=subprocess.PIPE)
    server.stdout.readline()
    return server


def records(file):
    read = "SELECT record FROM player_records WHERE id = ?"
    return {player.id: json.loads(file.execute(read, (player.id,)).fetchone()[0]) for player in players}


server, is_over = serve(), threading.Event()
players = [StubbornPlayer(f"player-{number}", f"http://127.0.0.1:{PORT}") for number in range(PLAYERS)]
with sqlite3.connect(folder + "/box.sqlite", timeout=30) as file:
    for id, record in records(file).items():
        record["Profile"]["Currency"]["Coin"] = COINS
        file.execute("UPDATE player_records SET record = ? WHERE id = ?", (json.dumps(record), id))

threads = [threading.Thread(target=player.play) for player in players]
for thread in threads: thread.start()
for _ in range(kills):
    time.sleep(random.uniform(0.05, 2))
    server.kill()
    server.wait()
    server = serve()
is_over.set()
for thread in threads: thread.join()
server.terminate()
server.wait()

with sqlite3.connect(folder + "/box.sqlite") as file:
    assert file.execute("PRAGMA integrity_check").fetchone() == ("ok",)
    stored = records(file)
wrong = 0
for player in players:
    profile = stored[player.id]["Profile"]
    coins, matches = profile["Currency"]["Coin"], profile["Statistics"]["MC_F"]
    is_right = coins == COINS - PRICE * player.matches and matches == player.matches and not player.refusals
    wrong += not is_right
    print(f"{player.matches} matches, {player.lost} answers lost:",
          "equal" if is_right else (coins, matches, player.refusals[:2]))
sys.exit(wrong)
