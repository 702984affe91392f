// Runs a program that converts a drawing: without a shell, in a temporary directory, and with
// limits on its time, its memory and the size of its files.
#pragma once

#include <QByteArray>
#include <QStringList>
#include <chrono>

#include "orvdrawengr_export.h"

namespace orv {

struct TConverter {
  QString Program;  // looked up in PATH
  QStringList Arguments;
  QString InputName;  // of the files that the arguments name
  QString OutputName;
  std::chrono::milliseconds TimeLimit = std::chrono::seconds(10);
  // Changes what the program gets. An EUnsupportedGraphic still holds the file as it was.
  QByteArray (*Prepare)(QByteArray file) = nullptr;
};

// Results and failures are remembered, so that a content is converted once. Any thread may call
// it. Throws EInvalidGraphic, and EUnsupportedGraphic when the program is not installed.
ORVDRAWENGR_EXPORT QByteArray Convert(const TConverter& converter, const QByteArray& file);

}  // namespace orv
