// Many changes of the registry as one: other programs see all of them or none, and the file is
// written once. Each call returns a result code.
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

  std::vector<std::u16string> DeletedKeys;  // first, with all below them; they need not exist
  std::vector<Write> Writes;
};

// The change's keys are relative to `key`.
ORVPLATFORM_EXPORT uint32_t ChangeRegistry(std::u16string_view key, const RegistryChange& change);
ORVPLATFORM_EXPORT uint32_t ChangePrinterData(Handle printer, const RegistryChange& change);

// Leaves out the forms that AddFormW would refuse.
ORVPLATFORM_EXPORT uint32_t AddFormsW(Handle printer, std::span<const FORM_INFO_1> forms);

}  // namespace platform
