// The dimensions in the tables of a font, in units of its design grid.
#pragma once

#include <QByteArray>
#include <cstdint>

class QRawFont;

namespace orv {

// A table of a font file. Bytes behind its end are read as 0.
class FontTable {
 public:
  FontTable(const QRawFont& font, const char* tag);

  bool IsEmpty() const { return FBytes.isEmpty(); }
  uint8_t Byte(qsizetype at) const {
    return at >= 0 && at < FBytes.size() ? static_cast<uint8_t>(FBytes[at]) : 0;
  }
  uint16_t Word(qsizetype at) const { return static_cast<uint16_t>(Byte(at) << 8 | Byte(at + 1)); }
  int16_t Signed(qsizetype at) const { return static_cast<int16_t>(Word(at)); }
  uint32_t Long(qsizetype at) const { return uint32_t{Word(at)} << 16 | Word(at + 2); }
  qsizetype Size() const { return FBytes.size(); }

 private:
  QByteArray FBytes;
};

struct FontMeasures {
  int32_t EmSquare = 1;
  int32_t Ascent = 0;
  int32_t Descent = 0;
  int32_t ExternalLeading = 0;
  int32_t AveCharWidth = 0;
  int32_t MaxCharWidth = 0;
  int32_t Weight = 0;
  int32_t ItalicAngle = 0;  // tenths of a degree, counter-clockwise
  bool FixedPitch = false;
  bool HasOutlines = false;
  bool Postscript = false;  // whether the outlines are cubic curves
};

// Reads the measures of a font that has the size of its design grid (see DesignFontOf).
FontMeasures MeasuresOf(const QRawFont& font);

}  // namespace orv
