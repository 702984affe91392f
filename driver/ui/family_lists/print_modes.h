// The lists of print modes and stop positions in some families' set-up windows, and the readout of
// the printer's own settings.
#pragma once

#include <functional>
#include <optional>

#include "driver/ui/frame/page_data.h"

namespace thermui {

// Reads a value from the printer into a buffer of `size` bytes; nullopt when it has fewer than
// `expected` bytes.
using MonitorQuery =
    std::function<std::optional<std::string>(std::string_view name, size_t size, size_t expected)>;

void FillModeLists(Window& window, const PageData& data);
void FillStopPositions(Window& window, const PageData& data);
void StoreModeSelection(const Window& window, PageData& data);

// Reads the printer's current mode. With `fill`, selects it in the list of modes, else shows it as
// text.
void ShowPrinterMode(Window& window, PageData& data, bool fill, const MonitorQuery& query);
void ShowPrinterModeText(Window& window, const MonitorQuery& query);

// Reads the printer's settings into the window. `kind` is the model's ConstPar8. Returns false,
// with nothing changed, when the printer does not reply.
bool ReadPrinterSettings(Window& window, PageData& data, int kind, const MonitorQuery& query);
void EnableSensorControls(Window& window, int type, int kind);

}  // namespace thermui
