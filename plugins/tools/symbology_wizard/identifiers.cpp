#include "plugins/tools/symbology_wizard/identifiers.h"

#include "base/scope_guard.h"
#include "common/computer/system_folders.h"
#include "common/text/translate.h"
#include "container/datasets/sql_data_set.h"
#include "model/devices/catalogue/catalogues.h"
#include "model/devices/catalogue/installation.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"

namespace orv::bcwizard {

using enum TzelBarcodeWizardMode;

namespace {

constexpr char kConnection[] = "orv_barcodewizard";
constexpr char kBarcodeAI[] =
    "SELECT ID, AI_ID, AI, DESC_SHORT, DESC_LONG, MINLENGTH, MAXLENGTH, FIXEDLENGTH, FNC1, "
    "NUMERIC_ONLY, CHECKDIGIT, HAS_EXTENSION, cbModification\r\nFROM BARCODE_AI\r\n";
constexpr char kBarcodeDI[] =
    "SELECT ID, DI_ID, AI, DESC_SHORT, DESC_LONG, MINLENGTH, MAXLENGTH, FIXEDLENGTH, NUMERIC_ONLY, "
    "ALPHA_ONLY, cbModification\r\nFROM BARCODE_DI\r\n";
constexpr char kBarcodevCard[] =
    "SELECT ID, VCARD_ID, TAG, DESCRIPTION, INDEXINTAG, cbModification\r\nFROM BARCODE_VCARD\r\n";

struct TRuleTexts {
  const char* Range;
  const char* Fixed;
  const char* UpTo;
};

constexpr TRuleTexts kDigits{N_("from %d to %d numeric digits."),
                             N_("%d numeric digits, fixed length."),
                             N_("up to %d numeric digits.")};
constexpr TRuleTexts kLetters{N_("from %d to %d alphabetic characters."),
                              N_("%d alphabetic characters, fixed length."),
                              N_("up to %d alphabetic characters.")};
constexpr TRuleTexts kCharacters{N_("from %d to %d alphanumeric characters."),
                                 N_("%d alphanumeric characters, fixed length."),
                                 N_("up to %d alphanumeric characters.")};

QString RuleOf(const TConstructionItemValues& item, bool hasMinimum) {
  const TRuleTexts& texts = item.IsNumeric ? kDigits : item.IsAlpha ? kLetters : kCharacters;
  if (hasMinimum) return QString::asprintf(gettext(texts.Range), item.MinLength, item.MaxLength);
  return QString::asprintf(gettext(item.FixedLength ? texts.Fixed : texts.UpTo), item.MaxLength);
}

TIdentifier ReadRow(TDataSet& row, TzelBarcodeWizardMode mode) {
  const auto value = [&](const char* name) { return row.FieldByName(name).Value(); };
  const auto text = [&](const char* name) { return CatalogueText(value(name).toString()); };
  if (mode == bcwvCard) {
    return {.Values = {.AI = value("DESCRIPTION").toString(),
                       .vCardTag = value("TAG").toString(),
                       .vCardIndexInTag = value("INDEXINTAG").toInt()},
            .Title = text("DESCRIPTION")};
  }
  const bool isGS1 = mode == bcwGS1;
  const TConstructionItemValues item{
      .AI = value("AI").toString(),
      .MinLength = value("MINLENGTH").toInt(),
      .MaxLength = value("MAXLENGTH").toInt(),
      .FixedLength = value("FIXEDLENGTH").toBool(),
      .IsNumeric = value("NUMERIC_ONLY").toBool(),
      .IsAlpha = !isGS1 && value("ALPHA_ONLY").toBool(),
      .CheckDigit = isGS1 ? value("CHECKDIGIT").toString() : QString()};
  return {.Values = item,
          .Title = QString(isGS1 ? "(%1) %2" : "%1 %2").arg(item.AI, text("DESC_SHORT")),
          .Rule = RuleOf(item, !value("MINLENGTH").isNull()),
          .Hint = text("DESC_LONG"),
          .HasExtension = isGS1 && value("HAS_EXTENSION").toBool()};
}

TzelBarcodeWizardMode ModeFor(const TzelBarcode& barcode) {
  if (dynamic_cast<const TzelBC_QR*>(&barcode)) return bcwvCard;
  const bool isFact = dynamic_cast<const TzelBC_DataMatrix*>(&barcode) ||
                      dynamic_cast<const TzelBC_PDF417*>(&barcode);
  return isFact ? bcwFact : bcwGS1;
}

}  // namespace

// Translates a text of the catalogue. The keys have a prefix, because words such as "Note" have
// another meaning elsewhere.
QString CatalogueText(const QString& text) {
  const QString key = "identifier|" + text;
  const QString translated = Tr(qUtf8Printable(key));
  return translated == key ? text : translated;
}

TIdentifiers IdentifiersFor(const TzelBarcode& barcode) {
  OpenCatalogue(kConnection, InstallCatalogue("orv_barcodewizard.adb",
                                              TzelSystemFolders().GetPluginCommonIniFilePath()));
  const base::ScopeGuard close([] { CloseCatalogue(kConnection); });

  TIdentifiers identifiers{ModeFor(barcode)};
  TSqlDataSet rows(kConnection);
  rows.SetSqlText(identifiers.Mode == bcwGS1    ? kBarcodeAI
                  : identifiers.Mode == bcwFact ? kBarcodeDI
                                                : kBarcodevCard);
  rows.Open();
  if (dynamic_cast<const TzelBC_EAN18*>(&barcode)) {
    rows.SetFilter("AI='00'");
    rows.SetFiltered(true);
  }
  for (rows.First(); !rows.Eof(); rows.Next())
    identifiers.Rows.push_back(ReadRow(rows, identifiers.Mode));
  return identifiers;
}

}  // namespace orv::bcwizard
