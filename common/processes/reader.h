// Starts orvreader, which reads files for us with libraries that crash, never end or take all
// memory on a damaged one. See reader/main.cpp for its arguments.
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
