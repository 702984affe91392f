// Turns model descriptions into the compiled form that the driver searches.
#pragma once

#include <map>
#include <span>
#include <string>

namespace thermdrv::compiler {

// Sorts names by their bytes as signed numbers, which is the order in which the driver searches
// them.
struct SignedByteOrder {
  bool operator()(const std::string& a, const std::string& b) const;
};

using Section = std::map<std::string, std::string, SignedByteOrder>;

struct ModelDescription {
  std::string Name;
  std::map<std::string, Section, SignedByteOrder> Sections;
};

// Throws std::length_error for more models than the table holds.
std::string CompileCatalogue(std::span<const ModelDescription> models);

}  // namespace thermdrv::compiler
