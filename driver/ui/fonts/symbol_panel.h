// The controls of the Define Barcode Font dialog for one kind of symbol.
#pragma once

#include <memory>

#include "driver/ui/fonts/symbologies.h"
#include "driver/ui/frame/controls.h"
#include "driver/ui/frame/page_data.h"

namespace thermui {

// Each choice of a symbology creates a new panel.
class SymbolPanel {
 public:
  SymbolPanel(Window& window, const PageData& data, const ModelBarcode& entry)
      : FWindow(window), FData(data), FEntry(entry) {}
  virtual ~SymbolPanel() = default;

  // The number of the panel's first control; all its controls have numbers from there up to the
  // next hundred.
  virtual int FirstControl() const = 0;
  // Fills the lists with the model's values and shows the defaults for a new font.
  virtual void ShowDefaults() = 0;
  // Shows an existing font of this kind; called after ShowDefaults.
  virtual void Show(const BarcodeFontRecord& font) = 0;
  virtual void OnCommand(int /*control*/, Notification) {}
  // Stores the controls in `font`. `flags` has the bits that are common to all kinds of symbol.
  virtual void Store(BarcodeFontRecord& font, uint32_t flags) = 0;

 protected:
  // Fills a list with numbers, each with leading zeros up to `digits` and with the number as its
  // data, and selects the first.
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
// Makes the panel for a two-dimensional symbology.
std::unique_ptr<SymbolPanel> MakeMatrixPanel(Window& window, const PageData& data,
                                             const ModelBarcode& entry);

}  // namespace thermui
