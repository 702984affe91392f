// The shape classes of this process by the names that documents store. Packages register their
// classes when they are loaded. Loading, pasting and undo create shapes from this registry. Names
// are found in any letter case. For the user interface's thread only.
#pragma once

#include <QStringList>
#include <functional>

#include "drawing/shapes/registry/shape_class.h"

class QWidget;

namespace orv::TZWDeRegister {

// Opens the editing dialog of a shape.
using ShapeEditor = std::function<void(QWidget& parent, TZWDeShapeBase& shape)>;

// Registers a class. The texts are translated when they are looked up. A name that is registered
// already keeps its first entry.
ORVDRAWENGR_EXPORT void RegisterShape(const TZWDeShapeClass& shape, const char* displayName = "",
                                      const char* description = "");
ORVDRAWENGR_EXPORT void UnRegisterShape(const TZWDeShapeClass& shape);
ORVDRAWENGR_EXPORT void ClearShapeList();

// Returns null if the package with this class is not loaded.
ORVDRAWENGR_EXPORT const TZWDeShapeClass* FindShape(const QString& name);
// The translated texts, empty for a class that is not registered.
ORVDRAWENGR_EXPORT QString FindShapeDisplayName(const QString& name);
ORVDRAWENGR_EXPORT QString FindShapeDescription(const QString& name);
// The names of all registered classes, sorted.
ORVDRAWENGR_EXPORT QStringList ShapeNames();

// Sets the dialog for a shape class. Returns false when the class is not registered.
ORVDRAWENGR_EXPORT bool RegisterShapeEditor(const TZWDeShapeClass& shape, ShapeEditor editor);
// The dialog of a shape class, an empty function when there is none.
ORVDRAWENGR_EXPORT ShapeEditor FindShapeEditor(const QString& name);

}  // namespace orv::TZWDeRegister
