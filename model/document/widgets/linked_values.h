// Settings of a widget that are either fixed or linked to a source. When the source changes, the
// widget recalculates its value.
#pragma once

#include "model/document/links/linked_setting.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TWidgetSetting : public TzelPersistent, public TLinkedSetting {
 public:
  explicit TWidgetSetting(TPartOwner widget)
      : TzelPersistent(widget), TLinkedSetting(static_cast<TzelPersistent&>(*this)) {}

  void OnLinkedSourceDataChange() override;

 protected:
  void DoChanged() override;
};

// An offset that is added to a date in one of its units.
class ZELOBJECTSDB_EXPORT TzelDateTimeOffset : public TWidgetSetting {
 public:
  using TWidgetSetting::TWidgetSetting;

  bool Enabled() const { return FEnabled; }
  void SetEnabled(bool value);
  int Offset() const { return FOffset; }
  void SetOffset(int value);

  // Whether the offset is enabled, and is linked or not 0.
  bool GetHaveOffset() const { return FEnabled && (IsLinked() || FOffset != 0); }
  // Returns the current offset, or 0 if it is linked to a source whose text is not an integer.
  int GetOffsetValue() const;
  QString GetOffsetValueAsString() const { return GetSourceText(); }
  // Returns the source's text if it is not an integer, such as "5 days", so that it counts as 0.
  QString GetFaultyOffset() const;

  void Assign(const TzelDateTimeOffset& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  QVariant FixedValue() const override { return FOffset; }

  bool FEnabled = false;
  int FOffset = 0;
};

// A setting of any type, with a default for when it has no source.
class ZELOBJECTSDB_EXPORT TzelVariantLink : public TWidgetSetting {
 public:
  using TWidgetSetting::TWidgetSetting;

  const QVariant& DefaultValue() const { return FDefaultValue; }
  void SetDefaultValue(const QVariant& value);

  void Assign(const TzelVariantLink& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

 private:
  QVariant FixedValue() const override { return FDefaultValue; }

  QVariant FDefaultValue;
};

}  // namespace orv
