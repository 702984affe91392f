// The data of a barcode that consists of items: GS1 elements, the fields of a FACT message, or the
// parts of a text in a QR code. The barcode wizard fills this list.
#pragma once

#include <QStringList>
#include <functional>

#include "model/document/links/data_link.h"
#include "model/document/parts/collection.h"

namespace orv {

enum class TzelBarcodeWizardMode : uint8_t {
  bcwGS1,
  bcwFact,
  bcwURL,
  bcwvCard,
  bcwPhoneNumber,
  bcwSMS,
  bcwEmail,
  bcwWifi
};

class TzelBCConstruction;

// Changing these fields is not reported. The code that edits the items must update the barcode's
// text afterwards.
struct TConstructionItemValues {
  QString AI;    // the application identifier, or a tag
  QString Data;  // the value while the item is not linked
  int MinLength = 0;
  int MaxLength = 0;
  bool FixedLength = false;  // the value is cut to MaxLength, or filled up with leading zeros
  bool IsNumeric = false;
  bool IsAlpha = false;
  QString CheckDigit;  // "MOD10" or empty
  QString vCardTag;
  int vCardIndexInTag = 0;
};

class ZELOBJECTSDB_EXPORT TzelBCConstructionItem : public TzelCollectionItem,
                                                   public IzelLinkedClient,
                                                   public TConstructionItemValues {
 public:
  explicit TzelBCConstructionItem(TzelCustomCollection& collection);

  TzelDatalink& Datalink() { return FDataLink; }
  const TzelDatalink& Datalink() const { return FDataLink; }
  TzelDatalink* GetDataLink() override { return &FDataLink; }
  bool IsLinked() const { return FDataLink.GetDataBehavior() != TzelDataBehavior::zeldbNone; }
  // A value of fixed length gets its own leading zeros, and loses digits at its end.
  bool TakesPlainNumbers() const override { return FixedLength; }
  QString GetSourceText() const override;
  void OnLinkedSourceDataChange() override;
  // Returns the format in which the GS1 element holds a date, if the item is linked to a date
  // object. The result is empty for other sources and elements, and if the label already shows the
  // date in this form.
  QString FormatForGS1() const;
  // Returns whether the item has a day without a time, although the GS1 element needs both.
  bool LacksTime() const;

  // The application identifier in parentheses, such as "(01)".
  QString GetAIGS1Formatted() const;
  // Returns the part of the barcode's data for this item, including check digit and padding. Unless
  // `withoutSpace` is set, there is a space behind the identifier, which is for lists.
  QString GetDisplayAI(bool withoutSpace) const;

  void Assign(const TzelBCConstructionItem& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;
  const TPropertyTable& Published() const override;

 private:
  TzelBCConstruction& Construction() const;
  // Returns the value as the date of this GS1 element. Empty for other values and elements.
  QString DateFor(const QString& ai) const;

  TzelDatalink FDataLink{this, *this};
};

class ZELOBJECTSDB_EXPORT TzelBCConstruction : public TzelCollection<TzelBCConstructionItem> {
 public:
  using TzelCollection::TzelCollection;

  TzelBarcodeWizardMode WizardMode() const { return FWizardMode; }
  void SetWizardMode(TzelBarcodeWizardMode value) { FWizardMode = value; }
  // The first item with this identifier, or null.
  TzelBCConstructionItem* ItemByAI(const QString& ai) const;

  // Returns the text for the barcode in the current mode. This function and the three following
  // ones return an empty text if there are no items, and while the list is being updated.
  QString GetCompleteResult() const;
  QString GetCompleteResultAsStandard() const;
  QString GetCompleteResultAsFact() const;
  // The address, contact card, "TEL:", "SMSTO:", "SMTP:" or "WIFI:" text of a QR code.
  QString GetCompleteResultAsQR() const;
  // The GetDisplayAI texts of all items.
  QStringList GetCompleteResultInSList(bool withoutSpace) const;

  void CheckForDependencies();
  void ClearAllLinks();
  // Called when a linked value has changed, but not during an update of the list.
  std::function<void(TzelBCConstructionItem& sender)> OnItemValueChange;

  void Assign(const TzelBCConstruction& source);
  void LoadFromXML(pugi::xml_node node) override;
  void SaveToXML(pugi::xml_node node) const override;

 private:
  bool HasResult() const { return !InUpdate() && Count() > 0; }

  TzelBarcodeWizardMode FWizardMode = TzelBarcodeWizardMode::bcwGS1;
};

}  // namespace orv
