"""Writes the least that is an Access database of the year 2000: a catalogue and two tables.

Usage: write_access_file.py FILE [encrypted]
"""
import sys
from struct import pack, pack_into

PAGE = 4096
BOOL, INT, LONG, MONEY, DOUBLE, DATE, TEXT, OLE = 1, 3, 4, 5, 7, 8, 10, 11
BYTE, SINGLE, MEMO, DECIMAL = 2, 6, 12, 16
FIXED = {BOOL: '', INT: '<h', LONG: '<i', MONEY: '<q', DOUBLE: '<d', DATE: '<d', BYTE: 'B',
         SINGLE: '<f', DECIMAL: '<9xQ'}


def scramble(data, key=b'\xc7\xda\x39\x6b'):
    box, j = list(range(256)), 0
    for i in range(256):
        j = (j + box[i] + key[i % 4]) % 256
        box[i], box[j] = box[j], box[i]
    j = 0
    for i, byte in enumerate(data, 1):
        j = (j + box[i]) % 256
        box[i], box[j] = box[j], box[i]
        yield byte ^ box[(box[i] + box[j]) % 256]


def header(encrypted):
    page = bytearray(b'\0\1\0\0Standard Jet DB'.ljust(PAGE, b'\0'))
    page[0x14] = 2 if encrypted else 1
    pack_into('<HI', page, 0x3c, 1252, encrypted)
    page[0x18:0x98] = scramble(page[0x18:0x98])
    return page


def data_page(owner, rows):
    page, end = bytearray(PAGE), PAGE
    pack_into('<BBxxIxxxxH', page, 0, 1, 1, owner, len(rows))
    for i, row in enumerate(rows):
        end -= len(row)
        page[end:end + len(row)] = row
        pack_into('<H', page, 14 + 2 * i, end)
    return page


def record(columns, values):
    row, texts, present = pack('<H', len(columns)), [], 0
    for i, ((_, kind), value) in enumerate(zip(columns, values)):
        present |= (value is not None and value is not False) << i
        if kind not in FIXED:
            data = value if type(value) is bytes else (value or '').encode('utf-16-le')
            # A long value that is short enough stands in the record, behind a header.
            header = pack('<I8x', 1 << 31 | len(data)) if data and kind != TEXT else b''
            texts.append(header + data)
        elif kind == DECIMAL:
            # Its higher half comes first.
            row += pack(FIXED[kind], (value & 0xffffffff) << 32 | value >> 32)
        elif kind != BOOL:
            row += pack(FIXED[kind], value or 0)
    starts = []
    for text in texts:
        starts.append(len(row))
        row += text
    ends = pack(f'<{len(texts) + 2}H', len(row), *reversed(starts), len(texts))
    return row + ends + present.to_bytes((len(columns) + 7) // 8, 'little')


def table(first_page, map_row, columns, rows):
    """Its definition and, on the next page, its records."""
    page = bytearray(63)
    pack_into('<BB14xI', page, 0, 2, 1, len(rows))
    variable = [name for name, kind in columns if kind not in FIXED]
    pack_into('<HH8xII', page, 43, len(variable), len(columns), 0x100 + map_row, 0x100 + map_row)
    offset = 0
    for i, (name, kind) in enumerate(columns):
        size = len(pack(FIXED[kind], 0)) if FIXED.get(kind) else 0
        place = variable.index(name) if name in variable else 0
        page += pack('<B4xHHH4xB5xHH', kind, i, place, i, 2 + (kind in FIXED), offset, size)
        offset += size
    for name, _ in columns:
        page += pack('<H', 2 * len(name)) + name.encode('utf-16-le')
    return page.ljust(PAGE, b'\0') + data_page(first_page, [record(columns, r) for r in rows])


with open(sys.argv[1], 'wb') as file:
    file.write(header(len(sys.argv) > 2))
    file.write(data_page(0, [pack('<BIB', 0, 0, 1 << page) for page in (3, 5, 7)]))
    file.write(table(2, 0, [('Id', LONG), ('Name', TEXT), ('Type', INT), ('Flags', LONG),
                            ('LvProp', OLE)],
                     [(4, 'Stock items', 1, 0, None), (6, 'Pallets', 1, 0, None)]))
    file.write(table(4, 1, [('id', LONG), ('code', TEXT), ('price', MONEY), ('weight', DOUBLE),
                            ('packed', DATE), ('sold', BOOL)],
                     [(1, '007 Ä', 199900, 0.25, 47911.5, True), (2, None, None, None, None, False)]))
    file.write(table(6, 2, [('sscc', DECIMAL), ('layers', BYTE), ('height', SINGLE), ('due', DATE),
                            ('note', MEMO), ('logo', OLE)],
                     [(376104250021234569, 200, 9.99, 0.25, 'Keep\r\ndry €', b'PNG')]))
