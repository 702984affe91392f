// Interprets a job like a printer, and draws its labels. netpbm decodes the pictures, and zint
// encodes the barcodes.
#pragma once

#include <QImage>
#include <QStringList>
#include <string_view>
#include <vector>

namespace orv::testing {

struct PrintHeads {
  int DotsPerInch = 0;
  bool HasRedHead = false;  // sends labels twice as wide, whose right half is printed in red
};

struct PrintedLabel {
  // The label in black and red, without the readable lines of its barcodes, which each printer sets
  // in its own way.
  QImage Dots;
  int Copies = 0;
  // All command lines since the previous label, without the pictures' data.
  QStringList Commands;

  QStringList CommandsThatBeginWith(QChar letter) const;
};

// Draws the labels of a job. Copies that differ by a counter are returned separately. Throws
// std::runtime_error for a job that a printer would refuse.
std::vector<PrintedLabel> DrawJob(std::string_view job, const PrintHeads& heads);

}  // namespace orv::testing
