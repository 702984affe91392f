#include "model/document/parts/recorded.h"

#include "drawing/shapes/shape_guards.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

void Record(TZWDeShapeBase& shape, TZWDeAction kind, const QString& name, const QString& undoName,
            const std::function<void()>& change) {
  shape.Changing();
  const TShapeAction action(shape, kind, name);
  shape.NotifyUndo(shape, kind, undoName);
  const TNotifyLock lock(shape);
  const TShapeUpdate update(shape);
  // `update` has cleared the shape's list of actions, and will report what the list contains in the
  // end. So the same action is added to it again.
  const TShapeAction listed(shape, kind, name);
  change();
}

}  // namespace

void RecordChange(TZWDeShapeBase& shape, const QString& name, const std::function<void()>& change,
                  TZWDeAction action) {
  Record(shape, action, name, name, [&] {
    change();
    shape.Changed();
  });
}

void RecordChange(TzelPersistent& part, const char* name, const std::function<void()>& change,
                  TZWDeAction action) {
  const auto changeAndReport = [&] {
    change();
    part.Changed();
  };
  TZWDeShapeBase* const shape = part.GetShape();
  if (!shape) return changeAndReport();
  Record(*shape, action, QString::fromLatin1(name),
         QString::fromLatin1(part.UndoName() ? part.UndoName() : name), changeAndReport);
}

QVariant recorded::SaveState(const TStateAccess& save) {
  pugi::xml_document document;
  save(document.append_child("State"));
  return QString::fromUtf8(xml::ToText(document));
}

void recorded::RestoreState(TPublisher& shape, const char* name, const QVariant& state,
                            const TStateAccess& restore) {
  pugi::xml_document document;
  if (!xml::Parse(document, state.toString().toUtf8())) return;
  RecordChange(static_cast<TZWDeShapeBase&>(shape), name,
               [&] { restore(document.document_element()); });
}

}  // namespace orv
