// The page "Picture": the picture of a picture object, or the picture with which a shape is filled.
#pragma once

#include "plugins/designer/properties/page/property_page.h"

class QAbstractButton;

namespace orv {

class TPicturePage : public TPropertyPage {
 public:
  TPicturePage();

  bool AppliesTo(const TZWDeShapeBase& object) const override;
  std::vector<TFormField*> Fields() const override { return FieldsOf(FPicture, FShape); }
  // Reads the picture's file. Throws if that fails.
  bool Check(TZWDeShapeBase& object) override;
  void Store(TZWDeShapeBase& object) override;
  void LinkRemoved() override { ShowButtons(); }
  TPageHelp Help() const override { return {N_("Picture settings"), Tr("@Picture help text")}; }

 protected:
  void Load(TZWDeShapeBase& object) override;
  void Unload() override { FChecked.reset(); }

 private:
  void AddButtons(QFormLayout& form);
  void SetFileName(const QString& name);
  void ShowButtons();

  TBinder<TZWDePicture> FPicture;
  TBinder<TZWDeShapeBase> FShape;
  TFormField* FFileName = nullptr;
  QAbstractButton* FDelete = nullptr;
  QAbstractButton* FGallery = nullptr;
  QAbstractButton* FDeleteLink = nullptr;
  // The picture as it will be stored.
  std::optional<TZWDePicture> FChecked;
};

}  // namespace orv
