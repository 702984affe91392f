"""Writes the constants of data/barcode/symbology-constants.json as C++ tables.

{"micropdf417": {"side": [[2, 2, ...]]}} becomes kMicropdf417Side[52][6]. Shorter inner lists end in
zeros. Lists of named values become tables of StackedSize.
"""
import json
import sys

HEADER = """// Made from {source}; the comments are its own.
#pragma once

#include <cstdint>

namespace barq {{

// One size of a symbol whose rows carry address patterns: the first number of each column of patterns
// (0: there is none) and the cluster of the first row.
struct StackedSize {{
  uint8_t {fields};
}};
"""
FIELDS = ["columns", "rows", "ecc", "left", "centre", "right", "cluster"]


def initializer(value):
    if isinstance(value, dict):
        return "{" + ", ".join(str(value[field]) for field in FIELDS) + "}"
    if isinstance(value, list):
        return "{" + ", ".join(initializer(item) for item in value) + "}"
    return str(value)


def extents(value):
    if not isinstance(value, list):
        return []
    inner = [extents(item) for item in value]
    return [len(value)] + [max(sizes) for sizes in zip(*inner)]


def numbers(value):
    if isinstance(value, list):
        return [number for item in value for number in numbers(item)]
    return [value]


def element_type(value):
    leaves = numbers(value)
    if isinstance(leaves[0], dict):
        return "StackedSize"
    return "uint8_t" if max(leaves) < 256 else "uint16_t"


def main(source, target):
    with open(source, encoding="utf-8") as file:
        constants = json.load(file)
    lines = [HEADER.format(source=source.rsplit("/", 1)[-1],
                           fields=", ".join(f.capitalize() for f in FIELDS))]
    for group, tables in constants.items():
        if group == "about":
            continue
        lines.append(f"// {tables['about']}")
        for name, value in tables.items():
            if name != "about":
                constant = "k" + "".join(w.capitalize() for w in f"{group}_{name}".split("_"))
                sizes = "".join(f"[{size}]" for size in extents(value))
                lines.append(f"inline constexpr {element_type(value)} {constant}{sizes} = "
                             f"{initializer(value)};")
        lines.append("")
    lines.append("}  // namespace barq\n")
    with open(target, "w", encoding="utf-8") as file:
        file.write("\n".join(lines))


main(*sys.argv[1:])
