#include "plugins/designer/properties/page/edit_session.h"

#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"
#include "model/document/objects_db.h"
#include "model/document/roots/drawn_object.h"
#include "model/document/widgets/counter.h"

namespace orv {

TEditSession::TEditSession(TZWDeCustomEditor& editor, TzelObjectsDB& document,
                           TZWDeShapeBase& object)
    : Editor(editor),
      Document(document),
      Object(&object),
      InInches(document.LayoutProperties().MeasuringUnit() == TzelMeasuringUnit::zelmuINCH) {}

TzelDatalink* TEditSession::Link() const {
  auto* const drawn = dynamic_cast<TDrawnObject*>(Object);
  return drawn ? &drawn->DataLink() : nullptr;
}

bool TEditSession::IsLinked() const {
  return Link() && Link()->GetDataBehavior() != TzelDataBehavior::zeldbNone;
}

bool IsNewObject(const TZWDeShapeBase& object) {
  return !object.GetOwner();
}

QString KindName(const TZWDeShapeBase& object) {
  return TZWDeRegister::FindShapeDisplayName(QString::fromLatin1(object.ClassName()));
}

void RecordWholeObject(TZWDeShapeBase& object) {
  // A counter records all its changes itself, and undo must not take back a value that was printed
  // since.
  if (dynamic_cast<TzelCounter*>(&object)) return;
  // Undo keeps the whole object, because no property has the name "Properties".
  const TShapeAction action(object, TZWDeAction::zwacChanging, QStringLiteral("Properties"));
  action.NotifyUndo();
}

}  // namespace orv
