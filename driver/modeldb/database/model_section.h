// Reads the values of one section of a model description, from the built-in database or from a
// file.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "driver/modeldb/database/model_source.h"

namespace thermdrv {

class ModelSection {
 public:
  ModelSection(const ModelSource& source, std::string name)
      : FSource(source), FName(std::move(name)) {}

  bool Has(std::string_view key) const { return Find(key, 2).has_value(); }

  // The value, cut to `longest` characters; nullopt when the key is missing.
  std::optional<std::string> Find(std::string_view key, size_t longest) const;
  std::string Text(std::string_view key, size_t longest) const {
    return Find(key, longest).value_or(std::string());
  }

  // The value as a decimal number, or `missing` when there is no such key.
  int32_t Number(std::string_view key, int32_t missing = 0) const;

 private:
  ModelSource FSource;
  std::string FName;
};

// Parses a binary number up to the first character that is no binary digit, skipping leading
// blanks.
uint32_t ParseBinaryDigits(std::string_view text);

}  // namespace thermdrv
