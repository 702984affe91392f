// Starts orvreader, which reads files with libraries that may crash, never end or use all memory if
// a file is damaged. Its arguments are described in reader/main.cpp.
#pragma once

#include "base/installed_folder.h"
#include "common/files/host_path.h"
#include "common/processes/bounded_process.h"

namespace orv {

inline TBoundedProcess Reader(const QStringList& arguments) {
  return {.Program = FromHostPath(base::ProgramFolder() / "orvreader"),
          .Arguments = arguments,
          .InputName = "in",
          .OutputName = "out"};
}

}  // namespace orv
