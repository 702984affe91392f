// A data widget with the current date and time. Up to seven offsets are added to it, and its format
// is that of TzelDateTimeSyntaxParser. It only has a value while it is in a document.
#pragma once

#include <QDateTime>
#include <array>

#include "model/document/roots/widget.h"
#include "model/document/widgets/linked_values.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelDateTime : public TzelLinkedWidget, public IzelLinkedClient {
 public:
  static const TZWDeShapeClass kClass;

  // An empty format becomes the document's short date format at the next update.
  QString GetDefaultFormat() const;
  void SetDefaultFormat(const QString& value);
  // The format in use: the text of the variant link's source, or the default format if that is
  // empty.
  QString GetFormat() const;
  TzelVariantLink& VariantLink() { return FVariantLink; }
  // Which clock the export uses, the computer's or the printer's. Only stored here.
  bool UseHostDateTime() const { return FUseHostDateTime; }
  void SetUseHostDateTime(bool value);

  // The offsets, in the order in which they are applied.
  TzelDateTimeOffset& SecondOffset() { return FOffsets[kSecond]; }
  TzelDateTimeOffset& MinuteOffset() { return FOffsets[kMinute]; }
  TzelDateTimeOffset& HourOffset() { return FOffsets[kHour]; }
  TzelDateTimeOffset& DayOffset() { return FOffsets[kDay]; }
  TzelDateTimeOffset& MonthOffset() { return FOffsets[kMonth]; }
  TzelDateTimeOffset& YearOffset() { return FOffsets[kYear]; }
  TzelDateTimeOffset& WeekOffset() { return FOffsets[kWeek]; }
  std::span<const TzelDateTimeOffset> Offsets() const { return FOffsets; }
  bool GetHasTimeOffset() const { return HasOffset(kSecond, kDay); }
  bool GetHasDateOffset() const { return HasOffset(kDay, kUnitCount); }
  // Adds the offsets to a time, without regard to daylight saving time. Skips an offset that would
  // leave the years 1 to 9999.
  QDateTime WithOffsets(const QDateTime& time) const;
  // Returns the current value in another format. The widget must be in a document.
  QString TextAs(const QString& format) const;

  void DoInserted(IzelDocument&) override { Update(); }
  void PrepareForPrinting() override { Update(); }
  void ComputeNextValue(int, int, int) override { Update(); }
  void AfterPrinting() override { Update(); }
  void Update() override;
  void PropagateChanges() override;

  TzelDatalink* GetDataLink() override { return nullptr; }
  void OnLinkedSourceDataChange() override {}
  void CheckForDependencies() override;
  QString GetSourceText() const override { return {}; }
  QVariant GetSourceValue() const override { return {}; }

  // Copies all settings as one step of undo.
  void Assign(const TZWDeShapeBase& source) override;
  void LoadFromXML(pugi::xml_node node, bool keepID) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPublishedProperty* FindUndoProperty(QStringView name) const override;
  const TPropertyTable& Published() const override;

 protected:
  ~TzelDateTime() override = default;

 private:
  using TOffset = TzelDateTimeOffset;
  enum TUnit { kSecond, kMinute, kHour, kDay, kMonth, kYear, kWeek, kUnitCount };

  bool HasOffset(TUnit first, TUnit end) const;

  bool FUseHostDateTime = false;
  TzelVariantLink FVariantLink{this};
  std::array<TOffset, kUnitCount> FOffsets{TOffset(this), TOffset(this), TOffset(this),
                                           TOffset(this), TOffset(this), TOffset(this),
                                           TOffset(this)};
};

}  // namespace orv
