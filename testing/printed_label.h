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
  bool HasRedHead = false;  // it prints the right half of a label that is sent as twice as wide
};

struct PrintedLabel {
  // In black and red, as the label leaves the printer, but without the readable lines of its
  // barcodes, which each printer sets as it likes.
  QImage Dots;
  int Copies = 0;
  // All command lines since the previous label, without the data of pictures.
  QStringList Commands;

  QStringList CommandsThatBeginWith(QChar letter) const;
};

// Draws the labels of a job. Copies that differ by a counter are returned one by one. Throws
// std::runtime_error for a job that a printer would refuse.
std::vector<PrintedLabel> DrawJob(std::string_view job, const PrintHeads& heads);

}  // namespace orv::testing
