// The part of the Define Barcode Font dialog that belongs to one kind of symbol.
#pragma once

#include <memory>

#include "driver/ui/fonts/symbologies.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/page_data.h"

namespace thermui {

// One is made each time that a symbology is chosen.
class SymbolPanel {
 public:
  SymbolPanel(Window& window, const PageData& data, const ModelBarcode& entry)
      : FWindow(window), FData(data), FEntry(entry) {}
  virtual ~SymbolPanel() = default;

  // Its controls have the numbers from this one up to the next hundred.
  virtual int FirstControl() const = 0;
  // Fills the lists with what the model offers, and shows a new font's values.
  virtual void ShowDefaults() = 0;
  // After ShowDefaults, for a font of this kind.
  virtual void Show(const BarcodeFontRecord& font) = 0;
  virtual void OnCommand(int /*control*/, Notification) {}
  // `flags` are those that all kinds have.
  virtual void Store(BarcodeFontRecord& font, uint32_t flags) = 0;

 protected:
  // Items whose data is their number, with zeros in front up to `digits`. The first is selected.
  void FillNumbers(int list, const std::vector<int32_t>& numbers, int digits = 0) const;
  static std::vector<int32_t> Range(int32_t first, int32_t last);
  int16_t Selected(int list, int16_t none = 0) const;

  Window& FWindow;
  const PageData& FData;
  const ModelBarcode& FEntry;
};

// Checks the radio button at `index`; when that is disabled, the next enabled one, else the first.
void CheckEnabledRadio(Window& window, ControlList radios, int index);

std::unique_ptr<SymbolPanel> MakeLinearPanel(Window& window, const PageData& data,
                                             const ModelBarcode& entry);
// For the two-dimensional kinds.
std::unique_ptr<SymbolPanel> MakeMatrixPanel(Window& window, const PageData& data,
                                             const ModelBarcode& entry);

}  // namespace thermui
