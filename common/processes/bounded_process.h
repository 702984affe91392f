// Runs a program that may crash, never end or use all memory because of the file that it reads. It
// is started without a shell, in a temporary folder, and with limits.
#pragma once

#include <QByteArray>
#include <QProcessEnvironment>
#include <QStringList>
#include <chrono>

#include "zelcommon_export.h"

namespace orv {

struct TBoundedProcess {
  enum class TEnd { Succeeded, Failed, TimedOut, NotStarted };
  struct TResult {
    TEnd End;
    QByteArray Output;
  };

  // Waits for the program's end. Any thread may call it.
  ZELCOMMON_EXPORT TResult Run(const QByteArray& input) const;

  QString Program;
  QStringList Arguments;
  // The files in the temporary folder from which the program reads its input, and to which it
  // writes its output.
  QString InputName;
  QString OutputName;
  QProcessEnvironment Environment = QProcessEnvironment::systemEnvironment();
  std::chrono::milliseconds TimeLimit = std::chrono::seconds(10);
  quint64 MostMemory = 512 << 20;
  quint64 LargestFile = 128 << 20;
};

}  // namespace orv
