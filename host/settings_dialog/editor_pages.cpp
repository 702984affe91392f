#include "host/settings_dialog/editor_pages.h"

#include <QComboBox>
#include <QFormLayout>
#include <QLineEdit>
#include <QPainter>
#include <QPushButton>
#include <QToolButton>

#include "common/resource_texts.h"
#include "drawing/geometry/convert.h"
#include "host/colors/color_management_dialog.h"
#include "host/controls/layouts.h"
#include "host/settings_dialog/font_style_buttons.h"
#include "packages/framework/binder/editor_settings.h"
#include "packages/framework/binder/layout_choices.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

using T = TzelUserSettings;

QIcon GridSample(TZWDeGridType type) {
  constexpr int kSize = 32;
  constexpr int kPitch = 10;
  QPixmap sample(kSize, kSize);
  sample.fill(Qt::white);
  QPainter painter(&sample);
  for (int a = 5; a < kSize; a += kPitch) {
    if (type == TZWDeGridType::zwgtLine) {
      painter.fillRect(a, 0, 2, kSize, Qt::gray);
      painter.fillRect(0, a, kSize, 2, Qt::gray);
    }
    for (int b = 5; b < kSize && type == TZWDeGridType::zwgtDot; b += kPitch)
      painter.fillRect(a, b, 3, 3, Qt::darkGray);
  }
  painter.end();
  return sample;
}

void LoadPicture(TZWDePictureProps& picture, const QString& fileName) {
  picture.LoadFromFile(fileName);
}

void SetFontHeight(T& settings, float millimetres) {
  settings.DefaultFontHeight = millimetres;
  settings.DefaultFont.SetSize(TZWDeUtils::MMToFontPoints(millimetres));
}

}  // namespace

TEditorPages::TEditorPages(QTabWidget& pages, TzelUserSettings& settings, TzelIniFile* storage)
    : FSettings(settings),
      FCustomColors(settings.CustomColors),
      FPictureSplitCustomColors(settings.PictureSplitCustomColors),
      FColorManagementProperties(settings.ColorManagementProperties) {
  AddGridPage(AddPage(pages, N_("Grid")));
  AddObjectPage(AddPage(pages, N_("Object")));
  AddBackgroundPage(AddPage(pages, N_("Background")));
  AddFillPage(AddPage(pages, N_("Fill && outline")), storage);
  FBinder.ShowInches(settings.MeasuringUnit() == TzelMeasuringUnit::zelmuINCH);
  FBinder.Load(settings);
  FPicture.Load(settings.BackgroundPicture());
  FBrush.Load(settings.DefaultBrush);
  FPen.Load(settings.DefaultPen);
}

void TEditorPages::Store() {
  // This setting belongs to the loaded graphic.
  if (FPictureFile->IsTouched()) FTransparent->Touch();
  TZWDePictureProps picture;
  picture.Assign(FSettings.BackgroundPicture());
  FPicture.Store(picture);

  const TItemUpdate update(FSettings);
  if (FPicture.IsTouched()) FSettings.BackgroundPicture().Assign(picture);
  FBinder.Store(FSettings);
  FBrush.Store(FSettings.DefaultBrush);
  FPen.Store(FSettings.DefaultPen);
  FSettings.CustomColors = FCustomColors;
  FSettings.PictureSplitCustomColors = FPictureSplitCustomColors;
  FSettings.ColorManagementProperties = FColorManagementProperties;
}

void TEditorPages::AddGridPage(QBoxLayout& page) {
  auto& row = AddLayout<QHBoxLayout>(page);
  auto& left = AddLayout<QVBoxLayout>(row, 1);
  TFormField* type;
  FBinder.Add(AddFormGroup(left, N_("Grid")),
              {{N_("Type"),
                controls::Choice({N_("zwgtNone"), N_("zwgtDot"), N_("zwgtLine")}),
                {&T::GridType, &T::SetGridType},
                {.Field = &type}},
               {N_("Color"), Color(), {&T::GridColor, &T::SetGridColor}}});
  auto& types = type->Control<QComboBox>();
  for (int i = 0; i < types.count(); ++i)
    types.setItemIcon(i, GridSample(static_cast<TZWDeGridType>(i)));

  const TControlMaker pitch = controls::Length({0.1, 100, 2, 0.5});
  const auto showUnit = [this] {
    FBinder.ShowInches(FUnit->Value<TzelMeasuringUnit>() == TzelMeasuringUnit::zelmuINCH);
  };
  FBinder.Add(AddFormGroup(left, N_("Size")), {{N_("X"), pitch, {&T::GridSizeX, &T::SetGridSizeX}},
                                               {N_("Y"), pitch, {&T::GridSizeY, &T::SetGridSizeY}},
                                               {N_("Unit"),
                                                controls::MeasuringUnit(),
                                                {&T::MeasuringUnit, &T::SetMeasuringUnit},
                                                {.Field = &FUnit, .OnEdit = showUnit}}});
  AddGridGroupFields(FBinder, left, Color());

  auto& right = AddLayout<QVBoxLayout>(row, 1);
  FBinder.Add(AddFormGroup(right, N_("Options")),
              {{N_("SnapToGrid"), controls::Check(), {&T::SnapToGrid, &T::SetSnapToGrid}},
               {N_("CursorGuide"), controls::Check(), {&T::CursorGuide, &T::SetCursorGuide}}});
  AddRulerFields(FBinder, right, Color(), {10, 100});
  page.addStretch();
}

void TEditorPages::AddObjectPage(QBoxLayout& page) {
  auto& row = AddLayout<QHBoxLayout>(page);
  AddMarkFields(FBinder, row, row, Color(), {1, 50});
  page.addStretch();
}

void TEditorPages::AddBackgroundPage(QBoxLayout& page) {
  FBinder.Add(AddFormGroup(page),
              {{N_("BackgroundColor"), Color(), {&T::BackgroundColor, &T::SetBackgroundColor}}});
  QVBoxLayout& label = AddGroup(page, N_("Label background"));
  FBinder.Add(AddFormGroup(label), {{N_("Color"), Color(), {&T::LabelColor, &T::SetLabelColor}}});

  QFormLayout& form = AddFormGroup(label, N_("Picture"));
  AddPictureFile(form);
  AddPictureFields(FPicture, form, {0, 1000}, &FTransparent);
  page.addStretch();
}

void TEditorPages::AddPictureFile(QFormLayout& form) {
  FPicture.Add(form, {{N_("Filename"),
                       controls::BrowsedText(FileChooser(N_("Picture"), rsPictureDialogFilter)),
                       {&TZWDePictureProps::PicturePath, LoadPicture},
                       {.Field = &FPictureFile}}});
  auto& field = FPictureFile->Control<TzelButtonEdit>();
  auto* const remove = new QToolButton;
  remove->setIcon(Icon("edit-delete"));
  remove->setEnabled(false);
  SetText(*remove, N_("Delete"));
  SetHint(*remove, N_("Delete"), "");
  field.layout()->addWidget(remove);
  QObject::connect(remove, &QToolButton::clicked, &field.Edit(), &QLineEdit::clear);
  QObject::connect(&field.Edit(), &QLineEdit::textChanged, remove,
                   [remove](const QString& name) { remove->setEnabled(!name.isEmpty()); });
}

void TEditorPages::AddFillPage(QBoxLayout& page, TzelIniFile* storage) {
  using B = TZWDeShapeBrush;
  using P = TZWDeShapePen;
  auto& row = AddLayout<QHBoxLayout>(page);
  FBrush.Add(AddFormGroup(row, N_("Fill")),
             {{N_("Color"), Color(), {&B::GetColor, &B::SetColor}},
              {N_("Style"), controls::BrushStyle(), {&B::Style, &B::SetStyle}}});
  FPen.Add(AddFormGroup(row, N_("Outline")),
           {{N_("Color"), Color(), {&P::Color, &P::SetColor}},
            {N_("Style"), controls::PenStyle(), {&P::Style, &P::SetStyle}},
            {N_("Size"), controls::Number({0, 100, 2, 0.1}, N_("mm")), {&P::Width, &P::SetWidth}}});
  AddFont(page);

  QPushButton* const colors = NewButton(N_("Color management"), "color-management");
  QObject::connect(colors, &QPushButton::clicked, colors, [this, colors, storage] {
    ShowColorManagement(colors->window(), storage, FColorManagementProperties,
                        FPictureSplitCustomColors);
  });
  page.addWidget(colors, 0, Qt::AlignLeft);
  page.addStretch();
}

void TEditorPages::AddFont(QBoxLayout& column) {
  FBinder.Add(AddFormGroup(column, N_("Font")),
              {{N_("Name"),
                controls::FontName(),
                {[](const T& settings) { return settings.DefaultFont.Name(); },
                 [](T& settings, const QString& name) { settings.DefaultFont.SetName(name); }}},
               {N_("Size"),
                controls::Number({0.1, 500, 2, 0.5}, N_("mm")),
                {&T::DefaultFontHeight, SetFontHeight}},
               {N_("Style"),
                FontStyleButtons,
                {[](const T& settings) {
                   return TZWDeUtils::FontStyleToInteger(settings.DefaultFont.Style());
                 },
                 [](T& settings, int bits) {
                   settings.DefaultFont.SetStyle(TZWDeUtils::IntegerToFontStyle(bits));
                 }}}});
}

}  // namespace orv
