"""The clip compiler. `art/clips.py` runs it; `art/README.md` says which module does what."""
