// Expands the model's command templates and writes the result at once or queues it for the page.
// When a template fails, nothing is written and the function returns false.
#pragma once

#include <cstdint>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

// Expands the template in the slot and writes the command at once.
bool SendModelEscape(DriverPdev& pdev, int slot);

// Like SendModelEscape, but for commands without element parameters, which are cleared first.
bool SendPlainEscape(DriverPdev& pdev, int slot);

// Numbers the current element and queues the slot's command for all print passes, or only for the
// current one if each pass makes its own commands. `flags` are those of ElementCategory.
// `ownTemplate`, if given, replaces the model's template.
bool EmitElementEscape(DriverPdev& pdev, int slot, int32_t flags,
                       std::string_view ownTemplate = {});

// The kind of element whose data EmitRecallElement sends.
enum RecalledObject : int32_t { kRecalledText = 301, kRecalledBarcode = 304 };

// Sends the current element's data as the value of a field in the stored form, not as an element.
void EmitRecallElement(DriverPdev& pdev, RecalledObject object);

}  // namespace thermdrv
