// The USB printers that the kernel knows, of any maker.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace platform {

struct PluggedPrinter {
  std::string Vendor;  // four hexadecimal digits in upper case, as is the product
  std::string Product;
  std::string Serial;
  std::string Description;
  std::filesystem::path Node;

  // The prefix that the names of all printers of this model share.
  std::string Kind() const { return "USB#VID_" + Vendor + "&PID_" + Product + '#'; }
  std::string Name() const { return Kind() + Serial; }
};

// Returns the printers, sorted by device node. `systemRoot` is for tests, and replaces the
// computer's "/".
std::vector<PluggedPrinter> PluggedPrinters(const std::filesystem::path& systemRoot = "/");

}  // namespace platform
