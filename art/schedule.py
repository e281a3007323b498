"""Writes assets/TournamentSchedule.json: when each tournament of assets/GameData.json runs."""

import json
from datetime import datetime, timedelta, timezone
from pathlib import Path

OUTPUT = Path(__file__).resolve().parent.parent / "assets" / "TournamentSchedule.json"

DAILY_CUPS = ["qteasy", "qtnormal", "qthard"]

# One city begins each month, from January; another follows every week.
TOUR = ["melbourne", "stpetersburg", "miami", "tokyo", "rome", "paris",
        "london", "usa", "chengdu", "shanghai", "vienna", "stockholm"]
YEARS = range(2026, 2041)
ANNOUNCEMENT = timedelta(days=5)
FIRST_DAYS = [1, 8, 15, 22]

# Long over, but profiles hold their trophies.
FIRST_EDITIONS = [("usa", 2018, 8), ("chengdu", 2018, 9), ("stpetersburg", 2018, 9), ("paris", 2018, 10),
                  ("tokyo", 2018, 10), ("shanghai", 2018, 10), ("stockholm", 2018, 10), ("vienna", 2018, 10)]


def milliseconds(moment):
    return int(moment.timestamp()) * 1000


def daily(cup):
    return {"Id": cup, "Tournament": cup, "AnnounceTime": 0, "StartTime": 0, "EndTime": -1}


def edition(city, year, month, week=None):
    next_month = datetime(year + month // 12, month % 12 + 1, 1, tzinfo=timezone.utc)
    start = datetime(year, month, FIRST_DAYS[week or 0], tzinfo=timezone.utc)
    end = next_month if week in (None, 3) else datetime(year, month, FIRST_DAYS[week + 1], tzinfo=timezone.utc)
    return {"Id": f"{city}{year}{month:02}", "Tournament": city, "AnnounceTime": milliseconds(start - ANNOUNCEMENT),
            "StartTime": milliseconds(start), "EndTime": milliseconds(end)}


def main():
    records = [daily(cup) for cup in DAILY_CUPS]
    records += [edition(*first) for first in FIRST_EDITIONS]
    records += [edition(TOUR[(month - 1 + 3 * week) % 12], year, month, week)
                for year in YEARS for month in range(1, 13) for week in range(4)]
    OUTPUT.write_text("[\n" + ",\n".join("  " + json.dumps(record) for record in records) + "\n]\n")


if __name__ == "__main__":
    main()
