// The lists of print modes and stop positions that some families' set-up windows have, and the
// readout of what the printer itself is set to.
#pragma once

#include <functional>
#include <optional>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Asks the printer for a value with a buffer of `size` bytes. Nothing unless at least `expected`
// bytes came.
using MonitorQuery =
    std::function<std::optional<std::string>(std::string_view name, size_t size, size_t expected)>;

void FillModeLists(Window& window, const PageData& data);
void FillStopPositions(Window& window, const PageData& data);
void StoreModeSelection(const Window& window, PageData& data);

// With `fill` into the mode list, else as a text.
void ShowPrinterMode(Window& window, PageData& data, bool fill, const MonitorQuery& query);
void ShowPrinterModeText(Window& window, const MonitorQuery& query);

// `kind` is the model's ConstPar8. False, and nothing changed, when the printer does not answer.
bool ReadPrinterSettings(Window& window, PageData& data, int kind, const MonitorQuery& query);
void EnableSensorControls(Window& window, int type, int kind);

}  // namespace thermui
