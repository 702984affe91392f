// The page "Barcode": the symbology, its options and the value.
#pragma once

#include "plugins/designer/properties/barcode/barcode_draft.h"
#include "plugins/designer/properties/page/property_page.h"

class QPushButton;
class QToolButton;

namespace orv {

class TBarcodeInspector;
class TSymbologyTree;

class TBarcodePage : public TPropertyPage {
 public:
  TBarcodePage();

  bool AppliesTo(const TZWDeShapeBase& object) const override {
    return IsOneOf<TzelBarcode>(object);
  }
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  bool IsTouched() const override { return TPropertyPage::IsTouched() || FDraft->IsChanged(); }
  bool Check(TZWDeShapeBase& object) override;
  // May replace the session's object by a barcode of another symbology.
  void Store(TZWDeShapeBase& object) override;
  void LinkRemoved() override;
  TPageHelp Help() const override;

 protected:
  void Load(TZWDeShapeBase& object) override;
  void Unload() override;

 private:
  void AddValue(QBoxLayout& row);
  void SetSymbology(const TZWDeShapeClass& symbology);
  void KeepValue();
  void ExplainRefusal() const;
  void RunWizard();
  void ShowCopy();

  TSymbologyTree* FSymbologies;
  TBarcodeInspector* FInspector;
  TBinder<TzelBarcode> FBinder;
  TFormField* FValue = nullptr;
  QToolButton* FRemoveLink = nullptr;
  QPushButton* FWizard = nullptr;
  std::optional<TBarcodeDraft> FDraft;
  // The value as the user entered it. Without this copy, the masks of other symbologies that the
  // user tries would shorten it.
  QString FEnteredValue;
};

}  // namespace orv
