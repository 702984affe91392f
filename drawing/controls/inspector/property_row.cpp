#include "drawing/controls/inspector/property_row.h"

#include "common/text/translate.h"
#include "drawing/controls/inspector/edits/number_format.h"
#include "drawing/styles/shape_brush.h"
#include "drawing/styles/shape_pen.h"

namespace orv {
namespace {

using enum TNodeRepresentation;
using enum TTypeKind;

// Classes whose properties the owner edits in a dialog.
constexpr const char* kDisplayOnlyClasses[] = {
    "TFont",          "TZWDeShapeFont",  "TPicture",         "TColor",
    "TZWDeShapePen",  "TZWDeShapeBrush", "TzelMedia",        "TzelFont",
    "TzelBCVerifier", "TZWDePicture",    "TZWDePictureProps"};
constexpr const char* kClassesWithoutRows[] = {"TZWDeShapeBrush", "TZWDeShapePen", "TZWDeShapeFont",
                                               "TzelFont"};

bool IsAmong(std::span<const char* const> names, const char* name) {
  return std::ranges::any_of(names, [&](const char* other) { return qstricmp(other, name) == 0; });
}

QString WithoutTrailingSpace(QString text) {
  while (!text.isEmpty() && text.back().isSpace()) text.chop(1);
  return text;
}

}  // namespace

TPropertyData::TPropertyData(TPublisher* object, const TInspectorEvents& events)
    : FEvents(events), FChildInspector(std::make_unique<TMObjectInspector>()) {
  FChildInspector->OnBeforeEvalProperty = events.OnBeforeEvalProperty;
  FChildInspector->OnBeforeAddCategory = events.OnBeforeAddCategory;
  FChildInspector->SetComponent(object);
  const TCategoryList& categories = FChildInspector->Categories();
  for (int i = 0; i < categories.Count(); ++i) {
    TPropertyData& category = AddChild(nrCategory, categories.GetCategories(i));
    for (int j = 0; j < categories.GetPropInfoItemsCount(i); ++j)
      category.AddProperty(*FChildInspector, categories.GetPropInfoItems(i, j));
  }
}

TPropertyData::TPropertyData(TPropertyData& parent, TNodeRepresentation behaviour,
                             const QString& name)
    : FEvents(parent.FEvents),
      FParent(&parent),
      FIndex(parent.ChildCount()),
      FBehaviour(behaviour),
      FName(name),
      FPropInfo(parent.FPropInfo),
      FInspector(parent.FInspector) {}

TPropertyData& TPropertyData::AddChild(TNodeRepresentation behaviour, const QString& name) {
  return *FChildren.emplace_back(new TPropertyData(*this, behaviour, name));
}

void TPropertyData::AddProperty(TMObjectInspector& inspector, const TPublishedProperty& property) {
  TPropertyData& row = AddChild(nrStandard, QString::fromLatin1(property.Name));
  row.FPropInfo = &property;
  row.FInspector = &inspector;
  if (property.Kind == tkSet) {
    for (const char* const member : property.Members)
      row.AddChild(nrIndividualSetValue, QString::fromLatin1(member));
  } else if (property.Kind == tkClass) {
    if (TPublisher* const part = inspector.GetClassProperty(property)) row.AddPropertiesOf(*part);
  }
}

void TPropertyData::AddPropertiesOf(TPublisher& part) {
  if (IsAmong(kClassesWithoutRows, part.Published().ClassName)) return;
  // A part that refers back to its owner would create rows without end.
  for (const TPropertyData* row = FParent; row; row = row->FParent) {
    if (row->Object() == &part) return;
  }
  FChildInspector = std::make_unique<TMObjectInspector>();
  FChildInspector->SetComponent(&part);
  const TPropInfoList& properties = FChildInspector->Properties();
  for (int i = 0; i < properties.Count(); ++i) AddProperty(*FChildInspector, properties.Get(i));
}

bool TPropertyData::IsReachable() const {
  const TPropertyData& holder = *FParent;
  if (!holder.FPropInfo) return true;
  if (!holder.IsReachable()) return false;
  return IsSetMember() || holder.FInspector->GetClassProperty(*holder.FPropInfo) == holder.Object();
}

bool TPropertyData::IsBoolean() const {
  return FPropInfo && FPropInfo->Kind == tkEnumeration && IsOfType(*FPropInfo, "Boolean");
}

bool TPropertyData::CanEdit() const {
  if (!FPropInfo || (FPropInfo->Kind == tkSet && !IsSetMember())) return false;
  return (FPropInfo->Set || FPropInfo->Kind == tkClass) && IsReachable();
}

QString TPropertyData::ThroughHandler(const TzelGetSetValueEvent& event, QString text) const {
  if (event) event(*FPropInfo, text);
  return text;
}

QString TPropertyData::ValueText() const {
  if (!FPropInfo || IsBoolean() || !IsReachable()) return {};
  if (IsSetMember()) return Choices().at(Choice());
  const QString text = FInspector->GetPropertyValue(FName);
  switch (FPropInfo->Kind) {
    case tkString:
      return ThroughHandler(FEvents.OnGetStringValue, WithoutTrailingSpace(text));
    case tkFloat:
      if (text.isEmpty()) return {};
      return ThroughHandler(
          FEvents.OnGetFloatValue,
          FormatFloat(FEvents.FloatFormat, FInspector->GetFloatProperty(*FPropInfo)));
    case tkEnumeration:
      return FEvents.Translate(ThroughHandler(FEvents.OnGetBooleanValue, text));
    case tkClass:
      return IsAmong(kDisplayOnlyClasses, FPropInfo->TypeName) ? Tr("Click to modify")
                                                               : FEvents.Translate(text);
    case tkSet: {
      QStringList members = text.mid(1, text.size() - 2).split(u',', Qt::SkipEmptyParts);
      for (QString& member : members) member = FEvents.Translate(member);
      return ThroughHandler(FEvents.OnGetOtherValue, u'[' + members.join(u',') + u']');
    }
    case tkInteger:
      break;
  }
  return ThroughHandler(FEvents.OnGetOtherValue, text);
}

std::optional<TColor> TPropertyData::Swatch() const {
  if (!FPropInfo || !IsReachable()) return {};
  if (IsOfType(*FPropInfo, "TColor")) return TColor{FInspector->GetIntegerProperty(*FPropInfo)};
  if (FPropInfo->Kind != tkClass) return {};
  const TPublisher* const part = FInspector->GetClassProperty(*FPropInfo);
  if (const auto* const pen = dynamic_cast<const TZWDeShapePen*>(part)) return pen->Color();
  if (const auto* const brush = dynamic_cast<const TZWDeShapeBrush*>(part))
    return brush->GetColor();
  return {};
}

QStringList TPropertyData::Choices() const {
  static constexpr const char* kMemberStates[] = {N_("True"), N_("False")};
  QStringList choices;
  for (const char* const name : IsSetMember() ? kMemberStates : FPropInfo->Members)
    choices += FEvents.Translate(QString::fromLatin1(name));
  return choices;
}

int TPropertyData::Choice() const {
  if (!IsReachable()) return -1;
  const int64_t value = FInspector->GetInt64Property(*FPropInfo);
  if (IsSetMember()) return value >> FIndex & 1 ? 0 : 1;
  return static_cast<int>(value);
}

void TPropertyData::Write(QString text) {
  // If the user enters a number exactly as it was shown, its hidden digits are kept.
  if (!CanEdit() || IsOfType(*FPropInfo, "TColor") || text == ValueText()) return;
  if (FPropInfo->Kind == tkInteger) text = ThroughHandler(FEvents.OnSetIntegerValue, text);
  if (FPropInfo->Kind == tkFloat) text = ThroughHandler(FEvents.OnSetFloatValue, text);
  if (FPropInfo->Kind == tkString) text = ThroughHandler(FEvents.OnSetStringValue, text);
  if (IsBoolean()) text = ThroughHandler(FEvents.OnSetBooleanValue, text);
  FEvents.Write([&] { FInspector->SetPropertyValue(QString::fromLatin1(FPropInfo->Name), text); });
}

void TPropertyData::Choose(int choice) {
  if (choice < 0 || choice >= Choices().size() || choice == Choice()) return;
  if (!IsSetMember()) return Write(QString::fromLatin1(FPropInfo->Members[choice]));
  QStringList members;
  for (const auto& member : FParent->FChildren) {
    if ((member.get() == this ? choice : member->Choice()) == 0) members += member->FName;
  }
  Write(members.join(u','));
}

}  // namespace orv
