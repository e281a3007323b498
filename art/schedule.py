"""Writes assets/TournamentSchedule.json: when each tournament of assets/GameData.json runs."""

import json
from datetime import datetime, timedelta, timezone
from pathlib import Path

OUTPUT = Path(__file__).resolve().parent.parent / "assets" / "TournamentSchedule.json"

DAILY_CUPS = ["qteasy", "qtnormal", "qthard"]

# One city for each month, from January.
TOUR = ["melbourne", "stpetersburg", "miami", "tokyo", "rome", "paris",
        "london", "usa", "chengdu", "shanghai", "vienna", "stockholm"]
YEARS = range(2026, 2041)
ANNOUNCEMENT = timedelta(days=5)

# Long over, but profiles hold their trophies.
FIRST_EDITIONS = [("usa", 2018, 8), ("chengdu", 2018, 9), ("stpetersburg", 2018, 9), ("paris", 2018, 10),
                  ("tokyo", 2018, 10), ("shanghai", 2018, 10), ("stockholm", 2018, 10), ("vienna", 2018, 10)]


def milliseconds(moment):
    return int(moment.timestamp()) * 1000


def daily(cup):
    return {"Id": cup, "Tournament": cup, "AnnounceTime": 0, "StartTime": 0, "EndTime": -1}


def edition(city, year, month):
    start = datetime(year, month, 1, tzinfo=timezone.utc)
    end = datetime(year + month // 12, month % 12 + 1, 1, tzinfo=timezone.utc)
    return {"Id": f"{city}{year}{month:02}", "Tournament": city, "AnnounceTime": milliseconds(start - ANNOUNCEMENT),
            "StartTime": milliseconds(start), "EndTime": milliseconds(end)}


def main():
    records = [daily(cup) for cup in DAILY_CUPS]
    records += [edition(*first) for first in FIRST_EDITIONS]
    records += [edition(city, year, month) for year in YEARS for month, city in enumerate(TOUR, start=1)]
    OUTPUT.write_text("[\n" + ",\n".join("  " + json.dumps(record) for record in records) + "\n]\n")


if __name__ == "__main__":
    main()
