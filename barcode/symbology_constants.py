"""Turns the constants of the public symbology standards into a C++ header.

Each list of numbers becomes a table named after its place in the file: micropdf417.side becomes
kMicropdf417Side. Rows that are shorter than their neighbours end in zeros.

Usage: symbology_constants.py constants.json constants.h
"""

import json
import sys


def shape(value):
    """The dimensions that hold the value, [] for a number."""
    if not isinstance(value, list):
        return []
    return [len(value)] + [max(sizes) for sizes in zip(*map(shape, value))]


def largest(value):
    return max(map(largest, value)) if isinstance(value, list) else value


def initialiser(value):
    if isinstance(value, list):
        return "{" + ",".join(map(initialiser, value)) + "}"
    return str(value)


def table(name, value):
    if isinstance(value[0], dict):  # rows with named columns, all SymbolSize
        rows = (",".join(f".{key.capitalize()}={row[key]}" for key in row) for row in value)
        return f"inline constexpr SymbolSize {name}[] = {{{','.join(f'{{{row}}}' for row in rows)}}};\n"
    kind = "uint8_t" if largest(value) < 256 else "uint16_t"
    sizes = "".join(f"[{size}]" for size in shape(value))
    return f"inline constexpr {kind} {name}{sizes} = {initialiser(value)};\n"


def main(source, target):
    with open(source, encoding="utf-8") as file:
        sections = json.load(file)
    with open(target, "w", encoding="utf-8") as file:
        file.write(
            f"// Made from {source.rsplit('/', 1)[-1]}, which tells what the tables mean.\n"
            "#pragma once\n\n#include <cstdint>\n\nnamespace barq {\n\n"
            "// A size of a symbol with row address patterns.\n"
            "struct SymbolSize {\n"
            "  uint8_t Columns, Rows, Ecc, Left, Centre, Right, Cluster;\n};\n\n"
        )
        for section, entries in sections.items():
            for name, value in entries.items() if isinstance(entries, dict) else ():
                if isinstance(value, list):
                    words = f"{section}_{name}".split("_")
                    file.write(table("k" + "".join(map(str.capitalize, words)), value))
        file.write("\n}  // namespace barq\n")


main(*sys.argv[1:])
