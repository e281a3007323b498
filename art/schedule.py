"""Writes assets/TournamentSchedule.json: when each tournament of assets/GameData.json runs."""

import json
from datetime import datetime, timedelta, timezone
from pathlib import Path

OUTPUT = Path(__file__).resolve().parent.parent / "assets" / "TournamentSchedule.json"

DAILY_CUPS = ["qteasy", "qtnormal", "qthard"]

# A city begins every week. The first one of a month is the month's own, from January, and these follow it by so many.
TOUR = ["melbourne", "stpetersburg", "miami", "tokyo", "rome", "paris",
        "london", "usa", "chengdu", "shanghai", "vienna", "stockholm"]
STEPS = [0, 3, 6, 9, 5]
WEEK = timedelta(days=7)
FIRST_WEEK = datetime(2026, 1, 1, tzinfo=timezone.utc)
END = datetime(2041, 1, 1, tzinfo=timezone.utc)
ANNOUNCEMENT = timedelta(days=5)

# Long over, but profiles hold their trophies.
FIRST_EDITIONS = [("usa", 2018, 8), ("chengdu", 2018, 9), ("stpetersburg", 2018, 9), ("paris", 2018, 10),
                  ("tokyo", 2018, 10), ("shanghai", 2018, 10), ("stockholm", 2018, 10), ("vienna", 2018, 10)]


def milliseconds(moment):
    return int(moment.timestamp()) * 1000


def daily(cup):
    return {"Id": cup, "Tournament": cup, "AnnounceTime": 0, "StartTime": 0, "EndTime": -1}


def edition(city, start, end):
    return {"Id": f"{city}{start:%Y%m}", "Tournament": city, "AnnounceTime": milliseconds(start - ANNOUNCEMENT),
            "StartTime": milliseconds(start), "EndTime": milliseconds(end)}


def first_edition(city, year, month):
    return edition(city, *(datetime(year, each, 1, tzinfo=timezone.utc) for each in (month, month + 1)))


def tour():
    start = FIRST_WEEK
    while start < END:
        city = TOUR[(start.month - 1 + STEPS[(start.day - 1) // WEEK.days]) % len(TOUR)]
        yield edition(city, start, start + WEEK)
        start += WEEK


def main():
    records = [daily(cup) for cup in DAILY_CUPS]
    records += [first_edition(*first) for first in FIRST_EDITIONS]
    records += tour()
    OUTPUT.write_text("[\n" + ",\n".join("  " + json.dumps(record) for record in records) + "\n]\n")


if __name__ == "__main__":
    main()
