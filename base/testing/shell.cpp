#include "base/testing/shell.h"

#include <cstdlib>
#include <fstream>
#include <stdexcept>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"

namespace base::testing {

std::string RunShell(const std::string& command, std::string_view input) {
  const TemporaryFolder folder;
  const std::string in = folder / "in", out = folder / "out", errors = folder / "errors";
  std::ofstream(in, std::ios::binary) << input;
  const std::string line = "(" + command + ") <'" + in + "' >'" + out + "' 2>'" + errors + "'";
  if (std::system(line.c_str()) != 0)
    throw std::runtime_error(command + " failed: " + ReadWholeFile(errors));
  return ReadWholeFile(out);
}

}  // namespace base::testing
