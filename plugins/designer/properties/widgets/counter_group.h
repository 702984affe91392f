// The settings of a counter.
#pragma once

#include "plugins/designer/properties/page/property_page.h"

class QLabel;

namespace orv {

class TzelCounter;

class TCounterGroup : public TPropertyPage {
 public:
  TCounterGroup();

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  // Warns the user if the counter is to be saved in a file, but no file name is given.
  bool Check(TZWDeShapeBase& object) override;
  void Store(TZWDeShapeBase& object) override;
  TPageHelp Help() const override { return {N_("Counter settings"), Tr("@Counter help text")}; }

 protected:
  void Load(TZWDeShapeBase& object) override;

 private:
  void AddValue(QFormLayout& form);
  void AddStorage(QFormLayout& form);
  void ApplyCptCurrentValueType();
  void LimitValue();
  // Shows a note about the leading zeros that some printers add to a barcode, although the screen
  // does not show them.
  void ShowZeros();
  void StorageEdited();
  void EnableStorage();

  TBinder<TzelCounter> FBinder;
  QLabel* FZeros;
  TFormField* FKind = nullptr;
  TFormField* FValue = nullptr;
  TFormField* FMaximum = nullptr;
  TFormField* FStandalone = nullptr;
  TFormField* FStandaloneName = nullptr;
  TFormField* FToFile = nullptr;
  TFormField* FFile = nullptr;
};

}  // namespace orv
