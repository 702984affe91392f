#include "drawing/shapes/shape_base.h"

#include "drawing/shapes/registry/shape_id.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/shapes/shape_owner.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

constexpr const char* kRotationCenterNames[] = {"zwdroPtGravity", "zwdroPtBottomLeft",
                                                "zwdroPtBottomRight", "zwdroRefPoint"};

}  // namespace

TZWDeShapeBase::TZWDeShapeBase()
    : TShapeLook(*this), FID(TZWDeUtils::GenerateGlobalUniqueID()), FTempID(FID) {}

void TZWDeShapeBase::SetProperty(QString& field, const QString& value, const QString& name,
                                 bool isShown) {
  if (value == field) return;
  const TShapeAction action(*this, TZWDeAction::zwacChanging, name);
  action.NotifyUndo();
  field = value;
  if (isShown) Changed();
}

void TZWDeShapeBase::SetName(const QString& value) {
  SetProperty(FName, value, u"Name"_s, true);
}
void TZWDeShapeBase::SetText(const QString& value) {
  SetProperty(FText, value, u"Text"_s, Has(TZWDeShapeStyle::zwssUsesLabel));
}
void TZWDeShapeBase::SetCaption(const QString& value) {
  SetProperty(FCaption, value, u"Caption"_s, Has(TZWDeShapeStyle::zwssUsesCaption));
}
void TZWDeShapeBase::SetUserData1(const QString& value) {
  SetProperty(FUserData1, value, u"UserData1"_s, Has(TZWDeShapeStyle::zwssUsesLabel));
}
void TZWDeShapeBase::SetUserData2(const QString& value) {
  SetProperty(FUserData2, value, u"UserData2"_s, Has(TZWDeShapeStyle::zwssUsesLabel));
}

void TZWDeShapeBase::Assign(const TZWDeShapeBase& source) {
  AssignRefPoints(source);
  FUserData1 = source.FUserData1;
  FUserData2 = source.FUserData2;
  SetBrush(source.Brush());
  SetPen(source.Pen());
}

void TZWDeShapeBase::Assign2(const TZWDeShapeBase& source) {
  AssignID(source);
  Assign(source);
}

void TZWDeShapeBase::DoLoadError(const QString& message, int errorNumber) {
  if (!OnLoadError) return;
  FErrText = message;
  OnLoadError(*this, message, errorNumber);
}

const TPublishedProperty* TZWDeShapeBase::FindUndoProperty(QStringView name) const {
  using T = TZWDeShapeBase;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Name, &T::SetName>("Name", "string"),
      Publish<&T::GetText, &T::SetText>("Text", "string"),
      Publish<&T::Caption, &T::SetCaption>("Caption", "string"),
      Publish<&T::UserData1, &T::SetUserData1>("UserData1", "string"),
      Publish<&T::UserData2, &T::SetUserData2>("UserData2", "string"),
      Publish<&T::Visible, &T::SetVisible>("Visible", "Boolean", "", kBooleanNames),
      Publish<&T::Locked, &T::SetLocked>("Locked", "Boolean", "", kBooleanNames),
      Publish<&T::Rotation, &T::SetRotation>("Rotation", "Single"),
      Publish<&T::RotationCenter, &T::SetRotationCenter>("RotationPoint", "TZWDeRotationCenter", "",
                                                         kRotationCenterNames),
      Publish<&T::PictureStyle, &T::SetPictureStyle>("picture_style", "TZWDeShapePictureStyle", "",
                                                     kPictureStyleNames),
      Publish<&T::GetLeft, &T::SetLeft>("Left", "Single"),
      Publish<&T::GetTop, &T::SetTop>("Top", "Single"),
      Publish<&T::GetRight, &T::SetRight>("Right", "Single"),
      Publish<&T::GetBottom, &T::SetBottom>("Bottom", "Single"),
  };
  static constexpr TPropertyTable kTable{"TZWDeShapeBase", kProperties};
  const TPublishedProperty* const published = Published().Find(name);
  return published && published->Set ? published : kTable.Find(name);
}

void TZWDeShapeBase::GetZelOfficeHint(QPoint /*point*/, TzelHintInfo& hint) {
  hint.Title = FName;
  if (Holder()) Holder()->DescribePlace(hint);
  hint.Notes += u"<HR>"_s;
}

}  // namespace orv
