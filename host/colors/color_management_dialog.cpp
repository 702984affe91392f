#include "host/colors/color_management_dialog.h"

#include <QDialogButtonBox>
#include <QFormLayout>
#include <QLabel>
#include <QTextBrowser>

#include "drawing/pictures/color_management.h"
#include "host/colors/gamma_scale.h"
#include "host/colors/screen_color_picker.h"
#include "host/colors/tolerance_range.h"
#include "host/controls/choices.h"
#include "host/controls/layouts.h"
#include "packages/framework/binder/binder.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using T = TzelColorManagementProperties;

const QString kHelpVisible = QStringLiteral("HelpVisible");

TBinder<T>::TAccess Tolerance(int (T::*below)() const, void (T::*setBelow)(int),
                              int (T::*above)() const, void (T::*setAbove)(int)) {
  return {[=](const T& colors) { return QPoint((colors.*below)(), (colors.*above)()); },
          [=](T& colors, QPoint range) {
            (colors.*setBelow)(range.x());
            (colors.*setAbove)(range.y());
          }};
}

QString GammaText(int position) {
  return QString::asprintf(gettext("Gamma value: %.2f"), GammaOfPosition(position));
}

class TfrmColorManagement : public TzelOKCancelForm {
 public:
  TfrmColorManagement(QWidget* owner, TzelIniFile* storage, T& properties,
                      QStringList& customColors);
  ~TfrmColorManagement() override;

 private:
  void AddSplitColor(QVBoxLayout& column);
  void AddGamma(QVBoxLayout& column);
  void AddHelp(QHBoxLayout& row);
  void EnableGamma() { FGamma->SetEnabled(FApplyGamma->Value<bool>()); }
  bool OnOKButtonClick() override;

  T& FProperties;
  QStringList& FCallersColors;
  QStringList FPictureSplitCustomColors;
  TBinder<T> FBinder;
  TFormField* FApplyGamma;
  TFormField* FGamma;
  QPushButton* FHelpButton;
};

TfrmColorManagement::TfrmColorManagement(QWidget* owner, TzelIniFile* storage, T& properties,
                                         QStringList& customColors)
    : TzelOKCancelForm("frmColorManagement", N_("Color management"), owner),
      FProperties(properties),
      FCallersColors(customColors),
      FPictureSplitCustomColors(customColors) {
  GetjvFormStorage().AppStorage = storage;
  layout()->setSizeConstraint(QLayout::SetFixedSize);
  auto& row = AddLayout<QHBoxLayout>(Content());
  auto& column = AddLayout<QVBoxLayout>(row);
  AddSplitColor(column);
  AddGamma(column);
  FBinder.Add(AddFormGroup(column),
              {{N_("Automatic correction of color levels"),
                controls::Check(),
                {&T::AutoLevels, &T::SetAutoLevels},
                {.Hint = N_("Indicates the driver to do a histogram equalization of colors before "
                            "generating the picture")}}});
  AddHelp(row);
  FBinder.Load(properties);
  EnableGamma();
}

TfrmColorManagement::~TfrmColorManagement() {
  GetjvFormStorage().WriteBool(kHelpVisible, FHelpButton->isChecked());
}

void TfrmColorManagement::AddSplitColor(QVBoxLayout& column) {
  QVBoxLayout& group = AddGroup(column, N_("Picture split color"));
  auto& row = AddLayout<QHBoxLayout>(group);
  TFormField* color;
  FBinder.Add(
      AddFormGroup(row),
      {{N_("Color"),
        controls::Color(&FPictureSplitCustomColors),
        {&T::SplitColor, &T::SetSplitColor},
        {.Hint = N_("Split color when printing to two colors printers"), .Field = &color}}});
  auto* const picker = new TScreenColorPicker;
  picker->setIcon(Icon("color-picker"));
  SetText(*picker, N_("Pick color from screen"));
  SetHint(*picker, "", N_("Click on the button and pick a color anywhere on the screen"));
  connect(picker, &TScreenColorPicker::Picked, this,
          [color](const QColor& picked) { color->Set(FromQColor(picked)); });
  row.addWidget(picker);

  FBinder.Add(AddFormGroup(group, N_("Tolerance")),
              {{N_("Hue"), ToleranceRange,
                Tolerance(&T::NegativeHueTolerance, &T::SetNegativeHueTolerance,
                          &T::PositiveHueTolerance, &T::SetPositiveHueTolerance)},
               {N_("Saturation"), ToleranceRange,
                Tolerance(&T::NegativeSaturationTolerance, &T::SetNegativeSaturationTolerance,
                          &T::PositiveSaturationTolerance, &T::SetPositiveSaturationTolerance)}});
  FBinder.Add(AddFormGroup(group),
              {{N_("No separation on head 1"),
                controls::Check(),
                {&T::FullPictureOnColorHead, &T::SetFullPictureOnColorHead},
                {.Hint = N_("In some specific cases it can be interesting to print the full "
                            "picture on head 1")}}});
}

void TfrmColorManagement::AddGamma(QVBoxLayout& column) {
  FBinder.Add(
      AddFormGroup(column, N_("Gamma")),
      {{N_("Apply correction"),
        controls::Check(),
        {&T::ApplyGammaCorrection, &T::SetApplyGammaCorrection},
        {.Hint = N_("The gamma correction let you modify the rendering of the lightest "
                    "colors. A value of '1.00' means no correction"),
         .Field = &FApplyGamma,
         .OnEdit = [this] { EnableGamma(); }}},
       {"",
        controls::Slider(0, kLastGammaPosition, 1, GammaText),
        {[](const T& colors) { return PositionOfGamma(colors.GammaCorrection()); },
         [](T& colors, int position) { colors.SetGammaCorrection(GammaOfPosition(position)); }},
        {.Hint = N_("Correction of the non linearity transfer function between the picture "
                    "and the device"),
         .Field = &FGamma}}});
}

void TfrmColorManagement::AddHelp(QHBoxLayout& row) {
  auto* const text = new QTextBrowser;
  text->setHtml(Tr("rsColorManagementHelp"));
  text->setMinimumWidth(300);
  auto* const panel = new QWidget;
  auto* const column = new QVBoxLayout(panel);
  column->setContentsMargins({});
  column->addWidget(NewHeading(N_("How to use the color settings?")));
  column->addWidget(text);
  row.addWidget(panel);
  panel->hide();

  FHelpButton = NewButton(N_("Help"), "help-contextual");
  FHelpButton->setCheckable(true);
  SetHint(*FHelpButton, N_("Show / hide help"), N_("Click to show or hide additional help"));
  connect(FHelpButton, &QPushButton::toggled, panel, &QWidget::setVisible);
  FHelpButton->setChecked(GetjvFormStorage().ReadBool(kHelpVisible, false));
  Buttons().addButton(FHelpButton, QDialogButtonBox::HelpRole);
}

bool TfrmColorManagement::OnOKButtonClick() {
  FBinder.Store(FProperties);
  FCallersColors = FPictureSplitCustomColors;
  return true;
}

}  // namespace

TModalResult ShowColorManagement(QWidget* owner, TzelIniFile* storage,
                                 TzelColorManagementProperties& properties,
                                 QStringList& pictureSplitCustomColors) {
  return TfrmColorManagement(owner, storage, properties, pictureSplitCustomColors).ShowModal();
}

}  // namespace orv
