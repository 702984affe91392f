// Runs a program that converts a drawing: without a shell, in a temporary directory, and with
// limits on its time, its memory and the size of its files.
#pragma once

#include <QByteArray>
#include <QStringList>
#include <chrono>

#include "orvdrawengr_export.h"

namespace orv {

struct TConverter {
  QString Program;  // found through PATH
  QStringList Arguments;
  QString InputName;  // the file name that `Arguments` use for the input
  QString OutputName;
  std::chrono::milliseconds TimeLimit = std::chrono::seconds(10);
  // Edits the file before the program gets it, null for no edit. An EUnsupportedGraphic still holds
  // the original.
  QByteArray (*Prepare)(QByteArray file) = nullptr;
};

// Runs the converter and returns the converted file. Results and failures are cached, so that equal
// files are converted once. Any thread may call it. Throws EInvalidGraphic, and EUnsupportedGraphic
// when the program is not installed.
ORVDRAWENGR_EXPORT QByteArray Convert(const TConverter& converter, const QByteArray& file);

}  // namespace orv
