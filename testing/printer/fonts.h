// The fonts of a printer: its built-in ones, in whose place fonts with the same measures are used,
// and those that jobs send.
#pragma once

#include <QHash>
#include <QPainterPath>
#include <QRawFont>

namespace orv::testing {

// One line of text. Lengths are dots.
struct PrinterLine {
  QRawFont Font;  // at its design size, so one dot is one unit of its design
  double Size = 0;
  double Tracking = 0;
  double Squeeze = 1;
  bool Kerned = false;
  bool Slanted = false;
  bool Underlined = false;

  // The ink begins at x = 0, with the baseline at y = 0. Blanks count as ink.
  struct Outline {
    QPainterPath Ink;
    double Width = 0;
  };
  Outline Set(const QString& text) const;
};

class PrinterFonts {
 public:
  void Store(const QString& fileName, const QByteArray& file) { FFiles[fileName] = file; }
  // Sets the number by which texts use the font file. Throws std::runtime_error for a missing file.
  void Number(int number, const QString& fileName);
  QRawFont Font(int number) const;

 private:
  QHash<QString, QByteArray> FFiles;
  QHash<int, QRawFont> FFonts;
};

}  // namespace orv::testing
