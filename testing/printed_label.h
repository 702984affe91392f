// Reads a job as a printer would, and draws its labels. netpbm decodes the pictures, and zint
// encodes the barcodes.
#pragma once

#include <QImage>
#include <QStringList>
#include <string_view>
#include <vector>

namespace orv::testing {

struct PrintHeads {
  int DotsPerInch = 0;
  bool HasRedHead = false;  // it prints the right half of a label that is told twice as wide
};

struct PrintedLabel {
  // In black and red, as the label leaves the printer, but without the readable lines of its
  // barcodes, which each printer sets as it likes.
  QImage Dots;
  int Copies = 0;
  // All lines since the label before, without the data of pictures.
  QStringList Commands;

  QStringList CommandsThatBeginWith(QChar letter) const;
};

// Labels that a counter makes differ are given one by one. Throws std::runtime_error for a job that
// a printer would refuse.
std::vector<PrintedLabel> DrawJob(std::string_view job, const PrintHeads& heads);

}  // namespace orv::testing
