// The base classes of the label objects that are one shape: drawn objects and data widgets. Objects
// that are made of other shapes derive from TzelPackage.
#pragma once

#include "drawing/shapes/shape.h"
#include "model/document/roots/exported_object.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelObject : public TZWDeShape {
 public:
  // A description that the user can write freely.
  const QString& Summary() const { return FSummary; }
  void SetSummary(const QString& value) { SetRecorded(*this, FSummary, value, "Summary"); }

  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;

 protected:
  ~TzelObject() override = default;

  QString FSummary;
};

// An object that the export knows by name. New objects are invisible and have Log set.
class ZELOBJECTSDB_EXPORT TzelVariableObject : public TzelObject, public TExportedObject {
 public:
  static const TZWDeShapeClass kClass;

  TzelVariableObject();

  // Sets the export name too. Throws EzelUniqueName.
  void SetName(const QString& value) override { Rename(value); }
  // Has no effect unless the object is directly on a layer of a document.
  void SetQuillanName(const QString& value) override;
  void SetInvisible(bool value) override;
  // Derived classes can store the value that the printer reports.
  virtual void ComputeWinfValue(const QString& /*value*/) {}

  // Copies only Invisible and Summary.
  void Assign(const TZWDeShapeBase& source) override;
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  void GetZelOfficeHint(QPoint point, TzelHintInfo& hint) override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelVariableObject() override = default;
};

}  // namespace orv
