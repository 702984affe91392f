#include "plugins/designer/settings/view_settings_dialog.h"

#include <QAction>
#include <QCheckBox>
#include <QComboBox>
#include <QFormLayout>
#include <QLineEdit>
#include <QPushButton>
#include <QTabWidget>

#include "common/text/translate.h"
#include "model/document/objects_db.h"
#include "packages/framework/binder/align_captions.h"
#include "packages/framework/binder/editor_settings.h"
#include "packages/framework/binder/form_group.h"
#include "packages/framework/binder/layout_choices.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/base/picture_dialog.h"
#include "plugins/designer/fields/mnemonics.h"
#include "plugins/designer/fields/services.h"

namespace orv {
namespace {

constexpr TNumberRange kGridSize{1, 100, 1, 0.5};
constexpr double kLargestFont = 100;

template <typename T>
void Follow(T& value, const T& before, const T& now) {
  if (value == before) value = now;
}

}  // namespace

TModalResult TfrmGridOptions::ShowGridOptions(QWidget* parent, U& settings, L& layout,
                                              std::span<QAction* const> toolWindows) {
  return TfrmGridOptions(parent, settings, layout, toolWindows).ShowModal();
}

TfrmGridOptions::TfrmGridOptions(QWidget* parent, U& settings, L& layout,
                                 std::span<QAction* const> toolWindows)
    : TfrmBaseDialog("frmGridOptions", N_("Default view settings"), parent),
      FSettings(settings),
      FLayout(layout),
      FPenAndFill(new TPenAndFill(FColors.CustomColors)),
      FPages(new QTabWidget) {
  UseFixedSize();
  FPages->setUsesScrollButtons(false);
  Content().addWidget(FPages);
  AddViewPage(toolWindows);
  AddGeneralPage();
  AddGridPage();
  AddObjectPage();
  AddBackgroundPage();
  AddDefaultsPage();
  for (int i = 0; i < FPages->count(); ++i) AlignCaptions(*FPages->widget(i));
  FColors.Load(settings.ColorManagementProperties, &settings);
  FLayoutFields.Load(layout);
  FSettingsFields.ShowInches(settings.MeasuringUnit() == TzelMeasuringUnit::zelmuINCH);
  FSettingsFields.Load(settings);
  FPictureFields.Load(settings.BackgroundPicture());
  FPenAndFill->Load(settings.DefaultPen.Values(), settings.DefaultBrush.Values());
  FFont.Load(DefaultFont());
  AssignMnemonics(*this);
  connect(FPages, &QTabWidget::currentChanged, this, [this] { AssignMnemonics(*this); });
}

TfrmGridOptions::TPage TfrmGridOptions::AddPage(const char* caption) {
  auto* const page = new QWidget;
  FPages->addTab(page, Tr(caption));
  auto* const rows = new QVBoxLayout(page);
  auto* const columns = new QHBoxLayout;
  rows->addLayout(columns);
  rows->addStretch();
  const TPage added{*new QVBoxLayout, *new QVBoxLayout};
  columns->addLayout(&added.Left);
  columns->addLayout(&added.Right);
  return added;
}

void TfrmGridOptions::AddViewPage(std::span<QAction* const> toolWindows) {
  QFormLayout& form = AddFormGroup(AddPage(N_("View")).Left, N_("Tool windows"));
  for (QAction* const action : toolWindows) {
    auto* const box = new QCheckBox(action->text());
    box->setIcon(action->icon());
    box->setChecked(action->isChecked());
    connect(box, &QCheckBox::clicked, action, &QAction::trigger);
    form.addRow(box);
  }
}

void TfrmGridOptions::AddGeneralPage() {
  QBoxLayout& column = AddPage(N_("General")).Left;
  FLayoutFields.Add(AddFormGroup(column, N_("Pictures")),
                    {{N_("DefaultPicturePath"),
                      controls::BrowsedText(ChooseFolder),
                      {&L::DefaultPicturePath, &L::SetDefaultPicturePath}},
                     {N_("DefaultPictureExt"),
                      controls::Text(4),
                      {&L::DefaultPictureExt, &L::SetDefaultPictureExt}}});
  if (!services::ExpertMode()) return;
  FLayoutFields.Add(AddFormGroup(column, N_("Label")),
                    {{N_("AutoFontDownload"),
                      controls::Check(),
                      {&L::AutoFontDownload, &L::SetAutoFontDownload}}});
}

void TfrmGridOptions::AddGridPage() {
  const TPage page = AddPage(N_("Grid"));
  TFormField* type = nullptr;
  TFormField* snap = nullptr;
  TFormField* guide = nullptr;
  const auto showUnit = [this] {
    FSettingsFields.ShowInches(FUnit->Value<TzelMeasuringUnit>() == TzelMeasuringUnit::zelmuINCH);
  };
  FSettingsFields.Add(AddFormGroup(page.Left, N_("Grid")),
                      {{N_("Type"),
                        controls::Choice({N_("zwgtNone"), N_("zwgtDot"), N_("zwgtLine")}),
                        {&U::GridType, &U::SetGridType},
                        {.Field = &type}},
                       {N_("X"), controls::Length(kGridSize), {&U::GridSizeX, &U::SetGridSizeX}},
                       {N_("Y"), controls::Length(kGridSize), {&U::GridSizeY, &U::SetGridSizeY}},
                       {N_("Color"), Color(), {&U::GridColor, &U::SetGridColor}},
                       {N_("MeasuringUnit"),
                        controls::MeasuringUnit(),
                        {&U::MeasuringUnit, &U::SetMeasuringUnit},
                        {.Field = &FUnit, .OnEdit = showUnit}}});
  AddGridGroupFields(FSettingsFields, page.Left, Color());
  AddRulerFields(FSettingsFields, page.Right, Color(), {0, 100});
  FSettingsFields.Add(
      AddFormGroup(page.Right, N_("Options")),
      {{N_("SnapToGrid"), controls::Check(), {&U::SnapToGrid, &U::SetSnapToGrid}, {.Field = &snap}},
       {N_("CursorGuide"),
        controls::Check(),
        {&U::CursorGuide, &U::SetCursorGuide},
        {.Field = &guide}}});
  type->Control<QComboBox>().setItemIcon(1, Icon("label-grid-dots"));
  type->Control<QComboBox>().setItemIcon(2, Icon("label-grid-lines"));
  snap->Control<QCheckBox>().setIcon(Icon("label-snap"));
  guide->Control<QCheckBox>().setIcon(Icon("label-cursor-guide"));
}

void TfrmGridOptions::AddObjectPage() {
  const TPage page = AddPage(N_("Object"));
  AddMarkFields(FSettingsFields, page.Left, page.Right, Color(), {0, 20});
}

void TfrmGridOptions::AddBackgroundPage() {
  const TPage page = AddPage(N_("Background"));
  FSettingsFields.Add(
      AddFormGroup(page.Left, N_("Background")),
      {{N_("BackgroundColor"), Color(), {&U::BackgroundColor, &U::SetBackgroundColor}},
       {N_("Label background"), Color(), {&U::LabelColor, &U::SetLabelColor}}});
  AddPictureGroup(AddFormGroup(page.Left, N_("Picture")));
}

void TfrmGridOptions::AddPictureGroup(QFormLayout& form) {
  const auto load = [](P& picture, const QString& file) {
    if (file != picture.PicturePath()) picture.LoadFromFile(file);
  };
  FPictureFields.Add(form, {{N_("Filename"),
                             controls::BrowsedText(AskForPicture),
                             {&P::PicturePath, load},
                             {.Field = &FPictureFile}}});
  AddPictureFields(FPictureFields, form, {-9999, 9999});
  QLineEdit& name = FPictureFile->Control<TzelButtonEdit>().Edit();
  SetText(name, N_("Choose a background image"), "placeholderText");
  QAction* const remove = name.addAction(Icon("edit-delete"), QLineEdit::TrailingPosition);
  remove->setObjectName("bDelPicture");
  remove->setEnabled(false);
  SetHint(*remove, N_("Remove the picture"), "");
  connect(remove, &QAction::triggered, this, [this] { FPictureFile->Set(QString()); });
  connect(&name, &QLineEdit::textChanged, remove,
          [remove](const QString& text) { remove->setEnabled(!text.isEmpty()); });
}

void TfrmGridOptions::AddDefaultsPage() {
  QBoxLayout& column = AddPage(N_("Fill && outline")).Left;
  column.addWidget(FPenAndFill);
  FFont.AddTo(AddFormGroup(column, N_("Font")), kLargestFont);
  column.addWidget(FColors.MakeButton(), 0, Qt::AlignLeft);
}

TZWDeShapeFontRec2 TfrmGridOptions::DefaultFont() const {
  return {.Name = FSettings.DefaultFont.Name(),
          .Size = FSettings.DefaultFontHeight,
          .Style = FSettings.DefaultFont.Style()};
}

// Loads the picture into a copy first. If the file cannot be read, nothing changes, and the dialog
// remains open.
void TfrmGridOptions::StorePicture() {
  if (!FPictureFields.IsTouched()) return;
  TZWDePictureProps picture;
  picture.Assign(FSettings.BackgroundPicture());
  FPictureFields.StoreAll(picture);
  FSettings.BackgroundPicture().Assign(picture);
  FSettings.Changed();
}

// Updates the default properties of all layers, because new objects get those of their layer.
// Properties that were changed for a single layer are kept.
void TfrmGridOptions::TellLayers(const TZWDePenRec& pen, const TZWDeBrushRec& brush,
                                 const TZWDeShapeFontRec2& font) const {
  TzelObjectsDB* const document = dynamic_cast<TzelObjectsDB*>(FSettings.Owner());
  if (!document) return;
  const TZWDePenRec oldPen = FSettings.DefaultPen.Values();
  const TZWDeBrushRec oldBrush = FSettings.DefaultBrush.Values();
  for (TZWDeLayer* const layer : document->Layers().All()) {
    TzelLayerObjectsDefaultProperties& defaults = layer->ObjectsDefaultProperties();
    // On the other layers, a colour would send all objects to the second print head.
    if (layer == document->GetLayer(0)) {
      Follow(defaults.Pen.Color, oldPen.Color, pen.Color);
      Follow(defaults.Brush.Color, oldBrush.Color, brush.Color);
    }
    Follow(defaults.Pen.Style, oldPen.Style, pen.Style);
    Follow(defaults.Pen.Width, oldPen.Width, pen.Width);
    Follow(defaults.Brush.Style, oldBrush.Style, brush.Style);
    Follow(defaults.Font, DefaultFont(), font);
  }
}

// Stores the defaults for new objects. They do not report their changes themselves.
void TfrmGridOptions::StoreDefaults() {
  TZWDePenRec pen = FSettings.DefaultPen.Values();
  TZWDeBrushRec brush = FSettings.DefaultBrush.Values();
  TZWDeShapeFontRec2 font = DefaultFont();
  FPenAndFill->Store(pen, brush);
  FFont.Store(font);
  if (pen != FSettings.DefaultPen.Values() || brush != FSettings.DefaultBrush.Values() ||
      font != DefaultFont() || FColors.IsTouched())
    FSettings.Changed();
  TellLayers(pen, brush, font);
  FSettings.DefaultPen.AssignRec(pen);
  FSettings.DefaultBrush.AssignRec(brush);
  FSettings.DefaultFont.SetName(font.Name);
  FSettings.DefaultFont.SetStyle(font.Style);
  FSettings.DefaultFontHeight = font.Size;
  FColors.Store(FSettings.ColorManagementProperties, &FSettings);
}

bool TfrmGridOptions::OnOKButtonClick() {
  const TItemUpdate settingsUpdate(FSettings);
  StorePicture();
  if (FLayoutFields.IsTouched()) {
    const TItemUpdate layoutUpdate(FLayout);
    FLayoutFields.Store(FLayout);
  }
  FSettingsFields.Store(FSettings);
  StoreDefaults();
  return true;
}

}  // namespace orv
