// The page "General": an object's names, summary and flags. The groups for its geometry are a
// separate page inside this one.
#pragma once

#include "plugins/designer/properties/page/property_page.h"

namespace orv {

class TGeneralPage : public TPropertyPage {
 public:
  explicit TGeneralPage(QWidget& geometryGroups);

  // The layout of the object's names, to which other pages add rows.
  QFormLayout& NamesForm() const { return *FNamesForm; }

  bool AppliesTo(const TZWDeShapeBase&) const override { return true; }
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  // Throws EzelUniqueName when another object has the name.
  bool Check(TZWDeShapeBase& object) override;
  void Store(TZWDeShapeBase& object) override { FBinder.Store(object); }
  TPageHelp Help() const override { return {N_("General settings"), Tr("@General help text")}; }

 protected:
  void Load(TZWDeShapeBase& object) override;

 private:
  void AddNames();
  void AddFlags(QBoxLayout& row);
  void NameEdited();

  TBinder<TZWDeShapeBase> FBinder;
  QFormLayout* FNamesForm = nullptr;
  TFormField* FName = nullptr;
  TFormField* FQuillanName = nullptr;
  bool FQuillanNameIsSameAsObjectName = false;
};

}  // namespace orv
