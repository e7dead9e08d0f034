#!/usr/bin/env python3
"""Draws every picture of the game.

  draw.py --out <folder>   writes <something>.svg, pictures.json and units/<name>.json
  draw.py --names          writes NAMES.md beside this file: which pictures there are
"""
import argparse
import importlib
import os

from book import Book

FAMILIES = ("style", "frames", "items", "gear", "icons", "skills", "cards", "monsters", "bosses", "pets", "hero",
            "buildings", "things", "effects", "spells", "scenery", "grounds", "souls", "soul_scenes", "shop", "seasons",
            "chapter_map", "company", "daily", "offers", "tasks", "windows", "battle_windows", "tracks", "tower",
            "farm", "turret")


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--out", help="folder for the drawn pictures")
    parser.add_argument("--names", action="store_true", help="write NAMES.md")
    wanted = parser.parse_args()
    book = Book()
    for family in FAMILIES:
        importlib.import_module(family).pictures(book)
    if wanted.out:
        book.save(wanted.out)
    if wanted.names:
        with open(os.path.join(os.path.dirname(os.path.abspath(__file__)), "NAMES.md"), "w", encoding="utf-8") as out:
            out.write(book.names())


if __name__ == "__main__":
    main()
