#include "plugins/tools/symbology_wizard/qr_page.h"

#include <QComboBox>

#include "plugins/tools/wizard_parts/controls.h"

namespace orv::bcwizard {

using namespace wizards;
using enum TzelBarcodeWizardMode;

namespace {

const QStringList kEncryptions{"nopass", "WEP", "WPA"};

struct TFieldUse {
  const char* Caption = nullptr;  // null if the field is hidden
  int Item = 0;
};

struct TQRType {
  TzelBarcodeWizardMode Mode;
  const char* Tag;
  int ItemCount;
  std::array<TFieldUse, 3> Fields;  // the two edit fields and the memo
};

constexpr TQRType kTypes[] = {
    {bcwURL, "", 1, {{{N_("URL"), 0}}}},
    {bcwvCard, "", 0, {}},
    {bcwPhoneNumber, "TEL:", 1, {{{N_("Phone number"), 0}}}},
    {bcwSMS, "SMSTO:", 2, {{{N_("Phone number"), 0}, {}, {N_("QRMessage"), 1}}}},
    {bcwEmail, "SMTP:", 3, {{{N_("To"), 0}, {N_("Subject"), 1}, {N_("QRMessage"), 2}}}},
    {bcwWifi, "WIFI:", 3, {{{N_("SSID"), 1}, {N_("Password"), 2}}}},
};

const TQRType& TypeOf(TzelBarcodeWizardMode mode) {
  return *std::ranges::find(kTypes, mode, &TQRType::Mode);
}

}  // namespace

void TQRChoices::TakeFrom(const TzelBCConstruction& items, const QString& text) {
  if (items.Count() == 0 || items.WizardMode() < bcwURL) return;
  Type = items.WizardMode();
  const QString encryption = text.section("T:", 1).section(";S:", 0, 0);
  if (Type == bcwWifi && kEncryptions.contains(encryption)) Encryption = encryption;
}

TQRPage::TQRPage(TzelBCConstruction& items, TzelObjectsDB* label, TQRChoices& choices)
    : FItems(items),
      FChoices(choices),
      FEncryptionCaption(Captioned<QLabel>(N_("Encryption"))),
      FEncryption(new QComboBox),
      FPrefixHint(
          Captioned<QLabel>(N_("A linked counter or field takes the place of the whole address. If "
                               "the address begins the same on all labels, type that beginning "
                               "as the barcode's prefix."))) {
  FEncryption->addItems(kEncryptions);
  FEncryption->setCurrentText(choices.Encryption);
  FEncryptionCaption->setBuddy(FEncryption);
  connect(FEncryption, &QComboBox::currentTextChanged,
          [this](const QString& text) { FChoices.Encryption = text; });

  auto* const grid = new QGridLayout(this);
  grid->setContentsMargins({});
  grid->addWidget(NewHeading(N_("Variable")), 0, 2, 1, 3);
  for (size_t i = 0; i < FFields.size(); ++i)
    FFields[i] = std::make_unique<TQRField>(*grid, i == 2, label);
  const int row = grid->rowCount();
  grid->addWidget(FEncryptionCaption, row, 0);
  grid->addWidget(FEncryption, row, 1, Qt::AlignLeft);
  FPrefixHint->setWordWrap(true);
  grid->addWidget(FPrefixHint, row + 1, 1);
  grid->setRowStretch(row + 2, 1);
  grid->setColumnStretch(1, 3);
  grid->setColumnStretch(4, 1);
}

void TQRPage::ShowType() {
  const TQRType& type = TypeOf(FChoices.Type);
  while (FItems.Count() < type.ItemCount) FItems.Add();
  for (size_t i = 0; i < FFields.size(); ++i) {
    const auto [caption, item] = type.Fields[i];
    FFields[i]->Show(caption, caption ? &FItems.GetItem(item) : nullptr);
  }
  FEncryptionCaption->setVisible(type.Mode == bcwWifi);
  FEncryption->setVisible(type.Mode == bcwWifi);
  FPrefixHint->setVisible(type.Mode == bcwURL);
}

void TQRPage::SetQRData() {
  const TQRType& type = TypeOf(FChoices.Type);
  FItems.SetWizardMode(type.Mode);
  while (FItems.Count() > type.ItemCount) FItems.Delete(FItems.Count() - 1);
  for (TConstructionItemValues& item : FItems.All())
    item = {.Data = item.Data, .vCardTag = type.Tag};
  if (type.Mode != bcwWifi) return;
  FItems.GetItem(0).Datalink().ClearLink();
  FItems.GetItem(0).Data = FChoices.Encryption;
}

}  // namespace orv::bcwizard
