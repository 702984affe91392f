#include "plugins/designer/tool_windows/object_inspector_window.h"

#include <cmath>

#include "common/text/translate.h"
#include "drawing/editor/editor.h"
#include "model/document/objects_db.h"
#include "plugins/designer/properties/page/edit_session.h"

namespace orv {
namespace {

using enum TSDPageSelect;

// The pages of the properties dialog that edit values of these classes.
constexpr std::pair<const char*, TSDPageSelect> kPages[] = {
    {"TzelDatalink", sdpsVariable},       {"TzelLookupDatalink", sdpsPrompt},
    {"TzelPromptChoiceList", sdpsPrompt}, {"TzelFont", sdpsText},
    {"TZWDeShapeFont", sdpsText},         {"TZWDePicture", sdpsImage},
    {"TzelPicture", sdpsImage},           {"TZWDeShapePen", sdpsBrushPen},
    {"TZWDeShapeBrush", sdpsBrushPen},    {"TzelBCVerifier", sdpsBarcode}};

// Properties with real numbers that are not lengths.
constexpr const char* kOtherNumbers[] = {"LineSpacing", "Ratio", "Rotation"};

constexpr int kFinestResolution = 24;  // in dots per millimetre

}  // namespace

TfrmInspector::TfrmInspector(QWidget* parent)
    : TInspectorWindow("frmInspector", N_("Object inspector"), parent) {
  for (const auto& [className, page] : kPages) AddDialogClass(QLatin1String(className));
  Inspector().OnBeforeEvalProperty = [this](auto& property, bool& show) {
    show = IsShown(property);
  };
  Inspector().OnWrite = [this](const std::function<void()>& write) { Write(write); };
}

void TfrmInspector::InspectComponent(TZWDeShapeBase* shape) {
  InspectAddComponent(isVisible() ? shape : nullptr);
  if (shape && !isVisible()) FWaiting.RegisterShape(*shape);
}

void TfrmInspector::InspectAddComponent(TZWDeShapeBase* shape) {
  FWaiting.UnregisterAll();
  Inspector().SetInspComp(shape);
}

void TfrmInspector::showEvent(QShowEvent* event) {
  TInspectorWindow::showEvent(event);
  if (TZWDeShapeBase* const shape = FWaiting.Shapes(0)) InspectAddComponent(shape);
}

TzelObjectsDB* TfrmInspector::ObjectsDB() const {
  return TzelObjectsDB::GetObjectsDB(Inspector().GetInspComp());
}

bool TfrmInspector::IsShown(const TPublishedProperty& property) const {
  if (IsNamed(property, "FLLaserParams") || IsNamed(property, "DPLLaserParams"))
    return ObjectsDB() && ObjectsDB()->LayoutProperties().ShowLaserParameters();
  return !IsNamed(property, "Locked") && !IsNamed(property, "Visible");
}

const TzelLayoutProperties* TfrmInspector::Layout() const {
  return ObjectsDB() ? &ObjectsDB()->LayoutProperties() : nullptr;
}

// Returns whether the property is a length of the object itself. Of the nested objects, only laser
// profiles contain lengths, which are always shown in millimetres.
bool TfrmInspector::IsLength(const TPublishedProperty& property) const {
  const QString name = QString::fromLatin1(property.Name);
  return Inspector().GetInspComp()->Published().Find(name) == &property &&
         std::ranges::none_of(kOtherNumbers, [&](auto* other) { return IsNamed(property, other); });
}

void TfrmInspector::SetUpNumberEdit(Tzel_MFNumEdit& edit,
                                    const TPublishedProperty& property) const {
  TInspectorWindow::SetUpNumberEdit(edit, property);
  // The minimum is 0 for types without negative numbers.
  if (!IsNamed(property, "Ratio")) return edit.SetMinValue(std::max<int64_t>(property.Min, -65535));
  const TZWDeLayer* const layer = ObjectsDB() ? ObjectsDB()->GetActiveLayer() : nullptr;
  const TExtended resolution = layer ? layer->GetResolution() : kFinestResolution;
  edit.SetMinValue(1 / resolution);
  edit.Increment = 1 / resolution;
  edit.OnUpDownClick = [resolution](TExtended& value, bool down) {
    value = std::round(value * resolution + (down ? -1 : 1)) / resolution;
  };
}

// Stores the whole object for undo and reports the change, because not all published properties do
// this themselves.
void TfrmInspector::Write(const std::function<void()>& write) {
  auto& shape = static_cast<TZWDeShapeBase&>(*Inspector().GetInspComp());
  auto* const editor = dynamic_cast<TZWDeCustomEditor*>(shape.GetSurface());
  if (!editor) return write();
  const TEditStep step(*editor);
  RecordWholeObject(shape);
  write();
  if (Inspector().GetInspComp() == &shape) shape.Changed(true);
}

void TfrmInspector::OpenDialog(const TPublishedProperty& property) {
  auto& shape = static_cast<TZWDeShapeBase&>(*Inspector().GetInspComp());
  for (const auto& [className, page] : kPages) {
    if (IsOfType(property, className)) return emit PropertiesDialogWanted(shape, page);
  }
}

}  // namespace orv
