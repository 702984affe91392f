// The dialog for a document's view settings: grid, rulers, marks, background and the default style
// of new objects.
#pragma once

#include <span>

#include "model/document/settings/layout_properties.h"
#include "model/document/settings/user_settings.h"
#include "packages/framework/binder/binder.h"
#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/fields/color_settings.h"
#include "plugins/designer/fields/font_group.h"
#include "plugins/designer/fields/pen_and_fill.h"

class QTabWidget;

namespace orv {

class TfrmGridOptions : public TfrmBaseDialog {
 public:
  // Changes settings and layout on OK. The actions of the tool windows are switched at once.
  TfrmGridOptions(QWidget* parent, TzelUserSettings& settings, TzelLayoutProperties& layout,
                  std::span<QAction* const> toolWindows);

  static TModalResult ShowGridOptions(QWidget* parent, TzelUserSettings& settings,
                                      TzelLayoutProperties& layout,
                                      std::span<QAction* const> toolWindows);

 protected:
  bool OnOKButtonClick() override;

 private:
  using U = TzelUserSettings;
  using L = TzelLayoutProperties;
  using P = TZWDePictureProps;

  // A page of two columns.
  struct TPage {
    QBoxLayout& Left;
    QBoxLayout& Right;
  };

  TPage AddPage(const char* caption);
  void AddViewPage(std::span<QAction* const> toolWindows);
  void AddGeneralPage();
  void AddGridPage();
  void AddObjectPage();
  void AddBackgroundPage();
  void AddPictureGroup(QFormLayout& form);
  void AddDefaultsPage();
  TControlMaker Color() { return controls::Color(&FColors.CustomColors); }
  TZWDeShapeFontRec2 DefaultFont() const;
  void StorePicture();
  void StoreDefaults();
  void TellLayers(const TZWDePenRec& pen, const TZWDeBrushRec& brush,
                  const TZWDeShapeFontRec2& font) const;

  TzelUserSettings& FSettings;
  TzelLayoutProperties& FLayout;
  TColorSettings FColors;
  TPenAndFill* FPenAndFill;
  TFontGroup FFont;
  QTabWidget* FPages;
  TBinder<U> FSettingsFields;
  TBinder<L> FLayoutFields;
  TBinder<P> FPictureFields;
  TFormField* FUnit = nullptr;
  TFormField* FPictureFile = nullptr;
};

}  // namespace orv
