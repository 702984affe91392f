#include "export/barcodes/wizard_content.h"

#include "export/fields/references.h"
#include "export/fields/widget_fields.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/object/barcode.h"

namespace orv {

using enum TzelBarcodeWizardMode;

namespace {

// Returns the printer's reference to the item's value, or an empty text when the computer has to
// send the value.
QString ItemReference(const TQLHelper& helper, const TzelBCConstructionItem& item) {
  if (PrinterQuery(item.Datalink())) return SplitOfQuery(item.Datalink());
  TZWDeShapeBase* const source = PrinterSource(helper, item.Datalink());
  return source ? ReferenceTo(helper, *source) : QString();
}

class TElementWriter {
 public:
  TElementWriter(TQLHelper& helper, TzelBarcode& barcode) : FHelper(helper), FBarcode(barcode) {}

  QString Content() {
    const TzelBCConstruction& items = FBarcode.GetBCConstruction();
    QStringList elements;
    for (const TzelBCConstructionItem& item : items.All()) {
      const QString value = PrinterValue(item);
      const QString identifier = items.WizardMode() == bcwGS1 ? item.GetAIGS1Formatted() : item.AI;
      elements += value.isEmpty() ? SafeValue(FHelper, item.Datalink(), item.GetDisplayAI(true))
                                  : identifier + value;
    }
    if (items.WizardMode() == bcwGS1) return elements.join(QString());
    return "[)>[U:RS]06[U:GS]" + elements.join("[U:GS]") + "[U:RS][U:EOT]";
  }

 private:
  // Returns the content with which the printer shows the item's value, with leading zeros and the
  // check digit. It is empty when the computer has to send the value.
  QString PrinterValue(const TzelBCConstructionItem& item) {
    TZWDeShapeBase* const source = PrinterSource(FHelper, item.Datalink());
    if (const QString format = source ? item.FormatForGS1() : QString(); !format.isEmpty()) {
      return TQLDateTimeField::ContentAs(format, FHelper, static_cast<TzelDateTime&>(*source),
                                         QuillanNameOf(FBarcode), FSuffix);
    }
    // The item's value is a converted date, which the printer could not calculate from the source's
    // text.
    if (source && !FHelper.Origins.Has(item.Datalink(), TOrigin::Printer) &&
        item.GetSourceText() != item.Datalink().GetText())
      return {};
    const bool isPadded = item.FixedLength && item.IsNumeric;
    if (!source || (!isPadded && item.CheckDigit.isEmpty())) return ItemReference(FHelper, item);

    QString field = ReferenceName(FHelper, *source);
    // A function's argument must be a field and cannot be another function.
    if (IsSelection(FHelper, source)) {
      field = FSuffix.Take(QuillanNameOf(FBarcode));
      FHelper.SetHiddenField(field, SplitOfSelection(FHelper, *source));
    }
    // In the printer, a counter has as many digits as its largest value.
    const qsizetype surplus = isPadded ? CounterDigits(source) - ValueLength(item) : 0;
    if (surplus > 0) {
      const QString lastDigits = Bracketed(field + u',' + QString::number(surplus + 1));
      field = FSuffix.Take(QuillanNameOf(FBarcode));
      FHelper.SetHiddenField(field, lastDigits);
    }
    QString value = isPadded ? LeadingZeros(item, field) : QString();
    value += Bracketed(field);
    return item.CheckDigit.isEmpty() ? value : value + FunctionCall(item.CheckDigit, {field});
  }

  // Returns the number of characters in the item's value without its check digit.
  static int ValueLength(const TzelBCConstructionItem& item) {
    constexpr int kLongest = 10000;  // longer than any symbol's data
    return std::clamp(item.MaxLength, 1, kLongest) - (item.CheckDigit.isEmpty() ? 0 : 1);
  }

  QString LeadingZeros(const TzelBCConstructionItem& item, const QString& field) {
    if (!FHelper.HasFullLanguage()) {
      FHelper.ReportUnsupportedOperation("Len", FBarcode.Name());
      return {};
    }
    const int length = ValueLength(item);
    const QString stem = FSuffix.Take(QuillanNameOf(FBarcode));
    FHelper.SetHiddenField(stem + u'0', QString(length, u'0'));
    FHelper.SetHiddenField(stem + u'1', FunctionCall("LEN", {field}));
    FHelper.SetHiddenField(stem + u'2', FunctionCall("-", {QString::number(length), stem + u'1'}));
    return Bracketed(stem + "0,1," + stem + u'2');
  }

  TQLHelper& FHelper;
  TzelBarcode& FBarcode;
  TSuffix FSuffix;
};

// Returns the text of a QR code with references in place of the items' values.
QString GetQRWizardContent(TQLHelper& helper, const TzelBCConstruction& items) {
  TzelBCConstruction referring{TPartOwner()};
  referring.SetWizardMode(items.WizardMode());
  for (const TzelBCConstructionItem& item : items.All()) {
    TConstructionItemValues& values = referring.Add();
    values = item;
    values.Data = ItemReference(helper, item);
    if (values.Data.isEmpty())
      values.Data = SafeValue(helper, item.Datalink(), item.GetSourceText());
  }
  return referring.GetCompleteResultAsQR();
}

}  // namespace

bool RefersToPrinter(const TQLHelper& helper, TzelBarcode& barcode) {
  return std::ranges::any_of(barcode.GetBCConstruction().All(), [&](const auto& item) {
    return !ItemReference(helper, item).isEmpty();
  });
}

QString GetWizardContent(TQLHelper& helper, TzelBarcode& barcode) {
  const TzelBCConstruction& items = barcode.GetBCConstruction();
  if (items.WizardMode() == bcwGS1 || items.WizardMode() == bcwFact)
    return TElementWriter(helper, barcode).Content();
  return GetQRWizardContent(helper, items);
}

}  // namespace orv
