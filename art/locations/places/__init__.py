"""One module for each location, with a class that bears the name of its scene."""
import importlib
import re

NAMES = ("England", "Italy", "France", "Canada", "Australia", "Miami", "NewYork", "Adriatic", "Japan", "GatsbyYacht", "Empty")


def build(name):
    module = re.sub("(?<=.)([A-Z])", r"_\1", name).lower()
    return getattr(importlib.import_module(f"places.{module}"), name)()
