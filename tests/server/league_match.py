#!/usr/bin/env python3
"""A new player wins a league match on a server and leaves its recording there:

    tests/server/league_match.py http://127.0.0.1:1337"""
import sys, time, urllib.request
from player import Player

player = Player(f"match-{time.time_ns()}", sys.argv[1])
player.id = player.ask("GetUserData", Device="")["UserData"]["ID"]  # behind a public server it is not the account's
match, saved = player.play_league_match()
assert saved["ELO"] > saved["OldELO"], saved

recording = player.post("files/recording", b"seen from above")
player.ask("SaveRecordingForFixture", FixtureID=match["id"], OpponentId=match["playerID_1"], score_0=7, score_1=4,
           TieBreak=True, HR=None, NOOP=False, Format=1, Recording={"__type": "File"} | recording)
fixture = next(f for f in player.ask("GetLeagueInfo")["Fixtures"] if f["id"] == match["id"])
assert urllib.request.urlopen(fixture["replayUrl"]).read() == b"seen from above"
assert not player.refusals, player.refusals
print(f"Won, rating {saved['OldELO']} to {saved['ELO']}; the recording is at {fixture['replayUrl']}")
