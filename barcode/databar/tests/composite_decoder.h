// Decodes composite components as their standard describes it, because no reader library here can.
#pragma once

#include <optional>
#include <string>
#include <vector>

namespace barq::testing {

struct ReadComposite {
  std::string Text;  // the element strings run together, "#" for FNC1
  size_t Rows = 0;
  bool IsB = false;
};

// Takes the rows of modules from the top of the symbol. Returns nullopt when an address pattern, a
// codeword or a check codeword is wrong.
std::optional<ReadComposite> DecodeComposite(const std::vector<std::string>& rows, int columns,
                                             int left = 0);

}  // namespace barq::testing
