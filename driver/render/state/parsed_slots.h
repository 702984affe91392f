// A cache of the templates that a device context has expanded, so each is parsed only once.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "driver/modeldb/grammar/template_parser.h"
#include "driver/modeldb/parameters/escape_slots.h"

namespace thermdrv {

class ParsedSlots {
 public:
  // Returns the parsed template. It is parsed again if `text` has changed, because each font of a
  // memory card has its own template in the same slot.
  const ParsedTemplate& Get(int slot, std::string_view text) {
    Entry& entry = FEntries.at(slot);
    if (entry.Text != text) entry = {std::string(text), ParseTemplate(text)};
    return entry.Parsed;
  }

 private:
  struct Entry {
    std::string Text;
    ParsedTemplate Parsed;
  };
  std::array<Entry, kEscapeSlotCount> FEntries;
};

}  // namespace thermdrv
