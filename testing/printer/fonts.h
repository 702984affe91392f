// The fonts of a printer: those sent by jobs, and the built-in ones, which are replaced by fonts
// with the same metrics.
#pragma once

#include <QHash>
#include <QPainterPath>
#include <QRawFont>

namespace orv::testing {

// A line of text. Lengths are in dots.
struct PrinterLine {
  QRawFont Font;  // at its design size, where a dot equals a design unit
  double Size = 0;
  double Tracking = 0;
  double Squeeze = 1;
  bool Kerned = false;
  bool Slanted = false;
  bool Underlined = false;

  // Returns the outline of the text. The ink begins at x = 0, and the baseline is at y = 0. Blanks
  // count as ink.
  struct Outline {
    QPainterPath Ink;
    double Width = 0;
  };
  Outline Set(const QString& text) const;
};

class PrinterFonts {
 public:
  void Store(const QString& fileName, const QByteArray& file) { FFiles[fileName] = file; }
  // Sets the number by which texts select the font file. Throws std::runtime_error when the file is
  // missing.
  void Number(int number, const QString& fileName);
  QRawFont Font(int number) const;

 private:
  QHash<QString, QByteArray> FFiles;
  QHash<int, QRawFont> FFonts;
};

}  // namespace orv::testing
