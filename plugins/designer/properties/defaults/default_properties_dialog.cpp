#include "plugins/designer/properties/defaults/default_properties_dialog.h"

#include <QPushButton>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "model/document/objects_db.h"
#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/fields/color_settings.h"
#include "plugins/designer/fields/font_group.h"
#include "plugins/designer/fields/mnemonics.h"
#include "plugins/designer/fields/pen_and_fill.h"

namespace orv {
namespace {

class TfrmObjectsDefaultProperties : public TfrmBaseDialog {
 public:
  explicit TfrmObjectsDefaultProperties(QWidget* owner)
      : TfrmBaseDialog("frmObjectsDefaultProperties", N_("Objects default properties"), owner) {
    constexpr double kGreatestFontHeight = 100;
    Content().addWidget(FPenAndFill);
    FFont.AddTo(AddFormGroup(Content(), N_("Font")), kGreatestFontHeight);
    Content().addWidget(FColors.MakeButton(), 0, Qt::AlignLeft);
    UseFixedSize();
    AssignMnemonics(*this);
  }

  void GetPenBrushInfos(const TzelLayerObjectsDefaultProperties& defaults,
                        const TzelUserSettings* settings) {
    FPenAndFill->Load(defaults.Pen, defaults.Brush);
    FFont.Load(defaults.Font);
    FColors.Load(defaults.ColorManagementProperties, settings);
  }

  void SetPenBrushInfos(TzelLayerObjectsDefaultProperties& defaults,
                        TzelUserSettings* settings) const {
    FPenAndFill->Store(defaults.Pen, defaults.Brush);
    FFont.Store(defaults.Font);
    FColors.Store(defaults.ColorManagementProperties, settings);
  }

 private:
  TColorSettings FColors;
  TPenAndFill* FPenAndFill = new TPenAndFill(FColors.CustomColors);
  TFontGroup FFont;
};

}  // namespace

TModalResult ShowObjectsDefaultsProperties(QWidget* owner, TZWDeLayer& layer,
                                           TzelLayerObjectsDefaultProperties& defaults) {
  TzelUserSettings* const settings = layer.ObjectsDB ? &layer.ObjectsDB->UserSettings() : nullptr;
  TfrmObjectsDefaultProperties dialog(owner);
  dialog.GetPenBrushInfos(defaults, settings);
  const TModalResult result = dialog.ShowModal();
  if (result == TModalResult::mrOk) dialog.SetPenBrushInfos(defaults, settings);
  return result;
}

}  // namespace orv
