// The page and the dialog for barcode fonts, whose text is printed as a barcode.
#pragma once

#include "driver/ui/fonts/fonts_page.h"
#include "driver/ui/fonts/symbol_panel.h"

namespace thermui {

class BarcodeFontDialog : public FontDialog<BarcodeFontRecord> {
 public:
  BarcodeFontDialog(PageData& data, BarcodeFontList& fonts, int index);

 private:
  void Init() override;
  void OnCommand(int control, Notification notification) override;
  std::optional<BarcodeFontRecord> ReadSettings() override;

  void ApplySymbology();
  void ShowCommonSettings(uint32_t flags, int32_t joinMode, bool stripsSpaces);
  uint32_t ReadFlags() const;

  const ModelBarcode* FEntry = nullptr;  // both are null when the model offers no symbology
  std::unique_ptr<SymbolPanel> FPanel;
};

class BarcodeFontsPage : public FontsPage<BarcodeFontRecord, BarcodeFontDialog> {
 public:
  explicit BarcodeFontsPage(PageData& data)
      : FontsPage(data, kBarcodeFontsPage, LoadBarcodeFontList) {}

 private:
  std::u16string DescriptionOf(int index) const override;
  bool CanChange(int index) const override;
};

}  // namespace thermui
