#!/usr/bin/env python3
"""Fifty players without a pause, against a server with a folder of its own:

    ./play --serve 1337 --server-data /tmp/load &
    tests/server/load.py /tmp/load [SECONDS]

Each gets endless energy in the server's file, and then asks for its league, starts its next match and saves it, again and
again. Fifty more connections send half a request and wait. Prints requests a second, the slowest hundredth and what was
refused."""
import hashlib, http.client, json, socket, sqlite3, sys, threading, time

PLAYERS, PORT = 50, 1337
HEADERS = {"X-Parse-Application-Id": "ChalklineLocalServerApplication000000001",
           "X-Parse-Windows-Key": "ChalklineLocalServerPublicClient00000001", "Content-Type": "application/json"}


class Player:
    def __init__(self, number):
        self.line = http.client.HTTPConnection("127.0.0.1", PORT, timeout=60)
        self.headers, self.requests, self.times, self.refusals = dict(HEADERS), 0, [], []
        user = self.post("users", {"username": f"load-{time.time_ns()}-{number}", "password": "made-up"})
        self.id, self.headers["x-parse-session-token"] = user["objectId"], user["sessionToken"]

    def post(self, route, body):
        self.line.request("POST", "/parse/" + route, json.dumps(body), self.headers)
        return json.loads(self.line.getresponse().read())

    def ask(self, function, signed="", last="", has_player=True, **arguments):
        now = int(time.time() * 1000)
        text = signed + (self.id if has_player else "") + str(now)
        self.requests += 1
        start = time.monotonic()
        reply = self.post("functions/" + function, arguments | {
            "ReqID": self.requests, "Ver": 70, "TS": now, "Sgn": hashlib.md5(text.encode()).hexdigest()[:8] + last})
        self.times.append(time.monotonic() - start)
        result = reply.get("result", {})
        if result.get("Status") != "Ok" and result.get("Status") != 0: self.refusals.append((function, str(reply)[:200]))
        return result.get("Data")

    def play(self, end):
        while time.monotonic() < end:
            league = self.ask("GetLeagueInfo")
            match = next(f for f in league["Fixtures"] if f["playerID_0"] == self.id and f["status"] in ("NotPlayed", 0))
            self.ask("OnFixtureStarted", FixtureID=match["id"])
            stats = {"BottomPlayer": {"Points": 7}, "TopPlayer": {"Points": 4}, "Duration": 100}
            self.ask("SavePlayedFixture", match["id"] + "74100", match["id"][-1], False, FixtureID=match["id"],
                     OpponentId=match["playerID_1"], Score0=7, Score1=4, MatchTime=100, Stats=stats)


def give_energy(folder, ids):
    with sqlite3.connect(folder + "/box.sqlite", timeout=30) as file:
        for player in ids:
            (record,), = file.execute("SELECT record FROM player_records WHERE id = ?", (player,))
            record = json.loads(record)
            record["Profile"]["Currency"]["UnlimExpTS"] = -1
            file.execute("UPDATE player_records SET record = ? WHERE id = ?", (json.dumps(record), player))


players = [Player(number) for number in range(PLAYERS)]
give_energy(sys.argv[1], [player.id for player in players])
idle = [socket.create_connection(("127.0.0.1", PORT)) for _ in range(PLAYERS)]
for line in idle: line.sendall(b"POST /parse/functions/Ping HTTP/1.1\r\nContent-Le")

seconds = float(sys.argv[2]) if len(sys.argv) > 2 else 60
end = time.monotonic() + seconds
for player in players: player.line.close()  # each connects anew: the first have waited too long
threads = [threading.Thread(target=player.play, args=(end,)) for player in players]
for thread in threads: thread.start()
for thread in threads: thread.join()

times = sorted(t for player in players for t in player.times)
refusals = [refusal for player in players for refusal in player.refusals]
print(f"{len(times) / seconds:.0f} requests a second, 99 % within {times[len(times) * 99 // 100]:.2f} s, "
      f"{len(refusals)} refused", *refusals[:3])
