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
  // A counter records its changes itself. Undoing a record of the whole object would restore a
  // value that has already been printed.
  if (dynamic_cast<TzelCounter*>(&object)) return;
  // No property has the name "Properties", so undo stores the whole object.
  const TShapeAction action(object, TZWDeAction::zwacChanging, QStringLiteral("Properties"));
  action.NotifyUndo();
}

}  // namespace orv
