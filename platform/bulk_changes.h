// Changes many registry keys at once. Other programs see either all changes or none, and the file
// is only written once. All functions return a result code.
#pragma once

#include <span>
#include <string>
#include <vector>

#include "platform/registry.h"
#include "platform/spooler.h"

namespace platform {

struct RegistryChange {
  struct Write {
    std::u16string Key;
    std::u16string Name;
    RegistryValue Value;
  };

  // Deleted first, including all subkeys; they need not exist.
  std::vector<std::u16string> DeletedKeys;
  std::vector<Write> Writes;
};

// Applies the change. Its keys are relative to `key`.
ORVPLATFORM_EXPORT uint32_t ChangeRegistry(std::u16string_view key, const RegistryChange& change);
// Applies the change to the printer's data. Its keys are relative to the printer.
ORVPLATFORM_EXPORT uint32_t ChangePrinterData(Handle printer, const RegistryChange& change);

// Adds all forms that AddFormW would accept.
ORVPLATFORM_EXPORT uint32_t AddFormsW(Handle printer, std::span<const FORM_INFO_1> forms);

}  // namespace platform
