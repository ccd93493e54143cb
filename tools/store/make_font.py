#!/usr/bin/python3
"""Cuts the round Chinese font down to the characters that mainland schools use, and moves its punctuation to the
lower left, where mainland readers expect it. use: make_font.py IN.ttf OUT.ttf FAMILY"""
import sys

from fontTools import subset
from fontTools.pens.boundsPen import BoundsPen
from fontTools.pens.transformPen import TransformPen
from fontTools.pens.ttGlyphPen import TTGlyphPen

SYMBOLS = "‘’“”…—–•→←↑↓★☆♪♫①②③④⑤⑥⑦⑧⑨⑩√×÷±≈≠≤≥°℃¥￥"
PLACES = {"，": (90, -90), "、": (90, -90), "。": (90, -90),  # left and lower edge, in thousandths of the size
          "：": (130, None), "；": (130, None), "！": (130, None), "？": (130, None)}


def school_characters():
    chars = set(map(chr, range(0x20, 0x17F))) | set(SYMBOLS)
    for row in range(0xA1, 0xF8):  # all of GB 2312
        for cell in range(0xA1, 0xFF):
            chars.add(bytes([row, cell]).decode("gb2312", errors="ignore"))
    return "".join(chars)


def move(font, char, left, low):
    name, outlines, shapes = font.getBestCmap()[ord(char)], font["glyf"], font.getGlyphSet()
    bounds = BoundsPen(shapes)
    shapes[name].draw(bounds)
    right_by, up_by = left - bounds.bounds[0], 0 if low is None else low - bounds.bounds[1]
    pen = TTGlyphPen(None)
    shapes[name].draw(TransformPen(pen, (1, 0, 0, 1, right_by, up_by)))
    outlines[name] = pen.glyph()
    outlines[name].recalcBounds(outlines)
    font["hmtx"][name] = (font["hmtx"][name][0], left)


source, target, family = sys.argv[1:]
options = subset.Options(
    hinting=False, notdef_outline=True, name_IDs=[0, 1, 2, 4, 6, 7, 13, 14],
    drop_tables=["DSIG", "vhea", "vmtx", "VORG", "BASE", "GSUB", "GPOS"])
font = subset.load_font(source, options)
cutter = subset.Subsetter(options)
cutter.populate(text=school_characters())
cutter.subset(font)
for char, place in PLACES.items():
    move(font, char, *place)
for record in font["name"].names:
    if record.nameID in (1, 4):
        record.string = family
    if record.nameID == 6:
        record.string = family.replace(" ", "")
font.save(target)
