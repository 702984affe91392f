#include "plugins/designer/properties/look/gradient_page.h"

#include <QComboBox>
#include <QFormLayout>
#include <QPainter>
#include <QVBoxLayout>

#include "model/objects/boxes/ellipse.h"
#include "model/objects/lines/polygon.h"

namespace orv {
namespace {

constexpr QSize kSwatchSize(36, 20);

QIcon SwatchOf(TZWDeShapeGradientStyle style) {
  TZWDeShapeGradient gradient;
  gradient.AssignRec({.ColorBegin = TColor{0x9C5A1E}, .Style = style});
  QPixmap swatch(kSwatchSize * 2);
  swatch.fill(Qt::white);
  QPainter painter(&swatch);
  gradient.Paint(painter, TRect::FromQt(swatch.rect()));
  painter.setPen(QPen(Qt::gray, 4));
  painter.drawRect(swatch.rect());
  painter.end();
  return swatch;
}

TFieldControl StyleControl(const std::function<void()>& edited) {
  const auto names = TZWDeShapeGradient().Published().Find(u"Style")->Members;
  TFieldControl control = controls::Choice({names.begin(), names.end()})(edited);
  auto& box = static_cast<QComboBox&>(*control.Widget);
  box.setIconSize(kSwatchSize);
  for (int i = 0; i < box.count(); ++i) box.setItemIcon(i, SwatchOf(TZWDeShapeGradientStyle(i)));
  return control;
}

}  // namespace

bool HasFilling(const TZWDeShapeBase& object) {
  return IsOneOf<TzelRectangle, TzelPolygon, TzelEllipse, TzelCircle>(object) && object.Gradient();
}

TGradientPage::TGradientPage() {
  using T = TZWDeShapeGradient;
  auto* const column = new QVBoxLayout(this);
  QFormLayout& form = AddFormGroup(*column);
  form.setFieldGrowthPolicy(QFormLayout::FieldsStayAtSizeHint);
  FBinder.Add(
      form,
      {{N_("Style"), StyleControl, {&T::Style, &T::SetStyle}, {.StoreOrder = 1}},
       {N_("ColorBegin"),
        controls::Color(),
        {&T::ColorBegin, &T::SetColorBegin},
        {.Field = &FColorBegin, .OnEdit = [this] { OnColorBegin(FColorBegin->Value<TColor>()); }}},
       {N_("ColorEnd"), controls::Color(), {&T::ColorEnd, &T::SetColorEnd}},
       {N_("Reverse"), controls::Check(), {&T::Reverse, &T::SetReverse}},
       {N_("Rotation"),
        controls::Number({-100, 100}, N_("deg")),
        {&T::Rotation, &T::SetRotation},
        {.Hint = N_("Moves the place where the transition turns back")}},
       {N_("Shift"),
        controls::Number({-100, 100}),
        {&T::Shift, &T::SetShift},
        {.Hint = N_("Gives one of the colors more room")}}});
  column->addStretch();
}

}  // namespace orv
