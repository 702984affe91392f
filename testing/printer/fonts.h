// The fonts of a printer: those it was built with, for which faces of the same measures stand in,
// and those that jobs bring.
#pragma once

#include <QHash>
#include <QPainterPath>
#include <QRawFont>

namespace orv::testing {

// One line of text. Lengths are dots.
struct PrinterLine {
  QRawFont Font;  // a dot of it is one unit of its design
  double Size = 0;
  double Tracking = 0;
  double Squeeze = 1;
  bool Kerned = false;
  bool Slanted = false;
  bool Underlined = false;

  // Its ink begins at 0, with the base line at 0. Blanks count as ink.
  struct Outline {
    QPainterPath Ink;
    double Width = 0;
  };
  Outline Set(const QString& text) const;
};

class PrinterFonts {
 public:
  void Store(const QString& fileName, const QByteArray& file) { FFiles[fileName] = file; }
  // Under which texts use the file from now on. Throws std::runtime_error for a missing one.
  void Number(int number, const QString& fileName);
  QRawFont Font(int number) const;

 private:
  QHash<QString, QByteArray> FFiles;
  QHash<int, QRawFont> FFonts;
};

}  // namespace orv::testing
