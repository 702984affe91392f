#include "plugins/designer/properties/look/shape_groups.h"

#include <QFormLayout>
#include <QVBoxLayout>

#include "model/objects/boxes/arc.h"
#include "model/objects/lines/curve.h"
#include "model/objects/lines/polygon.h"

namespace orv {

bool IsLine(const TZWDeShapeBase& object) {
  return IsOneOf<TzelCustomPolyLine>(object) && !IsOneOf<TzelPolygon>(object);
}

TShapeGroups::TShapeGroups() {
  (new QVBoxLayout(this))->setContentsMargins({});
  AddLine();
  AddArc();
  AddPolygon();
  AddRectangle();
}

QFormLayout& TShapeGroups::AddGroup(const char* title, TTest appliesTo) {
  QFormLayout& form = AddFormGroup(static_cast<QBoxLayout&>(*layout()), title);
  form.setFieldGrowthPolicy(QFormLayout::FieldsStayAtSizeHint);
  FGroups.emplace_back(form.parentWidget(), appliesTo);
  return form;
}

void TShapeGroups::AddLine() {
  using T = TzelCustomPolyLine;
  const auto ends =
      controls::Choice({N_("zelLshSquared"), N_("zelLshRounded"), N_("zelLshArrowed")});
  // Only straight lines have ends with a shape, and freehand lines cannot be closed.
  const TTest hasEnds = IsOneOf<TzelPolyLine>;
  const TTest canClose = IsOneOf<TzelPolyLine, TzelPolyBezier>;
  FBinder.Add(
      AddGroup(N_("Line"), canClose),
      {{N_("StartShape"),
        ends,
        Through<T>(&T::StartShape, &T::SetStartShape),
        {.AppliesTo = hasEnds}},
       {N_("EndShape"), ends, Through<T>(&T::EndShape, &T::SetEndShape), {.AppliesTo = hasEnds}},
       {N_("IsClosed"),
        controls::Check(),
        Through<T>(&T::GetIsClosed, &T::SetIsClosed),
        {.AppliesTo = canClose}}});
}

void TShapeGroups::AddArc() {
  using T = TzelArc;
  const TTest isArc = IsOneOf<T>;
  // The angles of an arc are whole degrees.
  const auto angle = controls::Number({0, 360}, N_("deg"));
  FBinder.Add(AddGroup(N_("Arc"), isArc),
              {{N_("Style"),
                controls::Choice({N_("zelasArc"), N_("zelasPie"), N_("zelasChord")}),
                Through<T>(&T::Style, &T::SetStyle),
                {.AppliesTo = isArc}},
               {N_("StartAngle"),
                angle,
                Through<T>(&T::GetStartAngle, &T::SetStartAngle),
                {.Field = &FStartAngle, .AppliesTo = isArc}},
               {N_("EndAngle"),
                angle,
                Through<T>(&T::GetEndAngle, &T::SetEndAngle),
                {.Field = &FEndAngle, .AppliesTo = isArc}}});
}

void TShapeGroups::AddPolygon() {
  using T = TzelPolygon;
  const TTest isPolygon = IsOneOf<T>;
  FBinder.Add(AddGroup(N_("Polygon"), isPolygon),
              {{N_("NbSegments"),
                controls::Number({3, 99}),
                Through<T>(&T::GetNbSegments, &T::SetNbSegments),
                {.AppliesTo = isPolygon, .StoreOrder = 1}},
               {N_("Regular"),
                controls::Check(),
                Through<T>(&T::Regular, &T::SetRegular),
                {.AppliesTo = isPolygon}}});
}

void TShapeGroups::AddRectangle() {
  using T = TzelRectangle;
  const TTest isRectangle = IsOneOf<T>;
  FBinder.Add(AddGroup(N_("Rectangle"), isRectangle),
              {{N_("RoundedRadius"),
                controls::Length({0, 100, 2, 0.1}),
                Through<T>(&T::RoundedRadius, &T::SetRoundedRadius),
                {.Field = &FRadius, .AppliesTo = isRectangle}}});
}

bool TShapeGroups::AppliesTo(const TZWDeShapeBase& object) const {
  return std::ranges::any_of(FGroups, [&](const auto& group) { return group.second(object); });
}

void TShapeGroups::Load(TZWDeShapeBase& object) {
  for (const auto& [group, appliesTo] : FGroups) group->setVisible(appliesTo(object));
  const auto& drawn = dynamic_cast<const TDrawnObject&>(object);
  Resized(std::max(drawn.GetWidth(), drawn.GetHeight()));
  FBinder.ShowInches(Session().InInches);
  FBinder.Load(object);
}

void TShapeGroups::Resized(double longerSide) {
  auto& radius = FRadius->Control<TzelSpinEdit>();
  TNumberRange range = radius.Range();
  range.Max = longerSide / 2;
  radius.SetRange(range);
}

void TShapeGroups::Turned(double further) {
  // The arc itself has already been rotated, so the fields only show its new angles.
  for (TFormField* const angle : {FStartAngle, FEndAngle})
    angle->Follow(std::fmod(angle->Value<double>() + further + 360, 360));
}

}  // namespace orv
