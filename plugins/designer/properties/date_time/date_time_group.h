// The settings of a date and time.
#pragma once

#include "model/document/widgets/date_time.h"
#include "plugins/designer/properties/date_time/date_format.h"
#include "plugins/designer/properties/page/property_page.h"

class QComboBox;
class QLabel;
class QPushButton;

namespace orv {

class TLinkEdit;
class TOffsetsTab;

class TDateTimeGroup : public TPropertyPage {
 public:
  TDateTimeGroup();

  bool AppliesTo(const TZWDeShapeBase& object) const override {
    return IsOneOf<TzelDateTime>(object);
  }
  std::vector<TFormField*> Fields() const override { return FBinder.Fields(); }
  bool IsTouched() const override {
    return TPropertyPage::IsTouched() || FFormatEdited || FCopyEdited;
  }
  void Store(TZWDeShapeBase& object) override;
  TPageHelp Help() const override { return {N_("DateTime settings"), Tr("@Datetime help text")}; }

 protected:
  void Load(TZWDeShapeBase& object) override;
  void Unload() override { FDateTimeParams.reset(); }

 private:
  void AddFormats(QFormLayout& form);
  TzelDatalink& FormatLink() const { return *FDateTimeParams->VariantLink().GetDataLink(); }
  TDateFormat FormatFor(const QString& format) const;
  void FormatEdited();
  void FormatLinkEdited();
  void ShowFormat();

  TBinder<TzelDateTime> FBinder;
  QComboBox* FPredefined;
  TLinkEdit* FCustom = nullptr;
  QPushButton* FClear = nullptr;
  QLabel* FExample;
  TOffsetsTab* FOffsets;

  // The working copy, for the offsets and the format's link.
  std::unique_ptr<TzelDateTime, DestroyShape> FDateTimeParams;
  TDateFormat FFormat;
  bool FFormatEdited = false;
  bool FCopyEdited = false;
};

}  // namespace orv
