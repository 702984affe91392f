// Turns the model's templates into commands, which are written at once or queued for the page. A
// template that fails gives nothing, and the function returns false.
#pragma once

#include <cstdint>
#include <string_view>

namespace thermdrv {

struct DriverPdev;

// Expands the slot and writes it.
bool SendModelEscape(DriverPdev& pdev, int slot);

// Clears the element's parameters first, for commands that take none.
bool SendPlainEscape(DriverPdev& pdev, int slot);

// Numbers the current element and queues the slot's command once for each print pass. `flags` are
// of ElementCategory. A template of its own takes the place of the model's.
bool EmitElementEscape(DriverPdev& pdev, int slot, int32_t flags,
                       std::string_view ownTemplate = {});

// What a recall element stands for.
enum RecalledObject : int32_t { kRecalledText = 301, kRecalledBarcode = 304 };

// Sends the current element's data to the field of a stored form, in place of the element.
void EmitRecallElement(DriverPdev& pdev, RecalledObject object);

}  // namespace thermdrv
