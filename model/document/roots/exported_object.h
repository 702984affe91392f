// The properties of a label object for the export to the printer language: its name there, and
// whether it is printed. TzelVariableObject and TzelPackage derive from this class.
#pragma once

#include "model/document/links/quillan_widget.h"
#include "model/document/parts/recorded.h"
#include "model/document/roots/document_object.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TExportedObject : public IzelQuillanWidget, public IzelDocumentObject {
 public:
  bool GetInvisible() const override { return FInvisible; }
  const QString& GetQuillanName() const override { return FQuillanName; }
  // Sets the export name without checks and without a step of undo.
  void StoreQuillanName(const QString& value);

 protected:
  // `shape` is the derived object itself: pass *this.
  TExportedObject(TZWDeShapeBase& shape, bool invisible) : FInvisible(invisible), FShape(shape) {}
  ~TExportedObject() = default;

  // The document whose naming rules apply. Null unless the object lies directly on one of its
  // layers.
  IzelDocument* NamingDocument() const;
  // Sets the name and then the export name in a single undo step. If only the export name is
  // refused, the new name is kept.
  void Rename(const QString& value);
  void CheckQuillanNameUnique(const QString& value) const;
  void ChangeQuillanName(const QString& value);
  // The undo properties of the name and the export name.
  static std::span<const TPublishedProperty> NameUndoProperties();

  void LoadExported(pugi::xml_node node);
  void SaveExported(pugi::xml_node node) const;
  static void AddHintLine(TzelHintInfo& hint, const char* label, const QString& value);

  bool FInvisible;

 private:
  void SaveNames(pugi::xml_node node) const;
  void RestoreNames(pugi::xml_node node);

  TZWDeShapeBase& FShape;
  QString FQuillanName;
};

}  // namespace orv
