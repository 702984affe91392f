// Base classes for the pages and dialogs of barcode fonts and command fonts.
#pragma once

#include "driver/ui/frame/item_name.h"
#include "driver/ui/frame/list_page.h"
#include "driver/ui/lists/font_lists.h"

namespace thermui {

// A page with a list of fonts, which are stored when the user leaves the page.
template <typename Record, typename Dialog>
class FontsPage : public ListPage {
 protected:
  using Fonts = std::vector<Font<Record>>;

  FontsPage(PageData& data, int templateNumber, Fonts (*load)(const PrinterModel&))
      : ListPage(data, templateNumber), FLoad(load) {}

  const Font<Record>& FontAt(int index) const { return FFonts[index]; }

 private:
  void Init() override {
    FFonts = FLoad(Model());
    FModified = false;
    ListPage::Init();
  }

  void Apply() override {
    if (!FModified) return;
    PrinterDataChange change;
    SaveFonts(FFonts, change);
    // After a failure, such as on a full disk, OK tries it again.
    FModified = !CheckStored(change.Store(Data().Printer));
  }

  int Count() const override { return static_cast<int>(FFonts.size()); }
  std::u16string NameOf(int index) const override { return base::DecodeBytes(FFonts[index].Name); }

  bool Define(int index) override {
    if (Dialog(Data(), FFonts, index).ShowModal(Controls()) != kOk) return false;
    return FModified = true;
  }

  void Remove(int index) override {
    FFonts.erase(FFonts.begin() + index);
    FModified = true;
  }

  Fonts (*FLoad)(const PrinterModel&);
  Fonts FFonts;
  bool FModified = false;
};

// The dialog that changes the font at `index`, or adds a new font when `index` is -1.
template <typename Record>
class FontDialog : public Page {
 protected:
  static constexpr int kName = 101;
  static constexpr ControlList kMergeRadios = {112, 113, 114};  // JoinMode 1 to 3

  FontDialog(PageData& data, int templateNumber, int helpTopic, std::vector<Font<Record>>& fonts,
             int index)
      : Page(data, templateNumber, helpTopic), FFonts(fonts), FIndex(index) {}

  // The settings of the font that is being changed; null for a new font.
  const Record* Stored() const { return FIndex < 0 ? nullptr : &FFonts[FIndex].Settings; }

  void Init() override {
    Controls().LimitText(kName, kLongestFontName - 1);
    if (Stored()) SetDlgItemTextA(Controls(), kName, FFonts[FIndex].Name);
    Controls().Enable(kOk, CanChangePrinterData(Data().Printer));
  }

  // Reads the settings from the controls. When one is invalid, shows a message and returns nullopt,
  // which keeps the dialog open.
  virtual std::optional<Record> ReadSettings() = 0;

 private:
  bool Accept() override {
    const std::string name = ReadItemName(Controls(), kName, kLongestFontName);
    const auto nameOf = [](const Font<Record>& font) { return font.Name; };
    if (name.empty() || IsNameTaken(FFonts, FIndex, name, nameOf)) {
      ShowError(name.empty() ? 187 : 189);
      Controls().Focus(kName);
      return false;
    }
    const std::optional<Record> settings = ReadSettings();
    if (settings)
      (Stored() ? FFonts[FIndex] : FFonts.emplace_back()) = Font<Record>{name, *settings};
    return settings.has_value();
  }

  std::vector<Font<Record>>& FFonts;
  const int FIndex;
};

}  // namespace thermui
