#include "plugins/tools/symbology_wizard/wizard_window.h"

#include <QComboBox>
#include <QStackedWidget>

#include "drawing/xml/xml_values.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "packages/framework/controls/choice_list.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::bcwizard {

using enum TzelBarcodeWizardMode;

QByteArray StoredForm(const TzelBCConstruction& items) {
  pugi::xml_document document;
  items.SaveToXML(document.append_child("Items"));
  return xml::ToText(document);
}

TfrmSymbologyWizard::TfrmSymbologyWizard(QWidget* parent, TzelBarcode& barcode,
                                         TzelObjectsDB* label, TIdentifiers identifiers,
                                         TQRChoices& choices)
    : TzelOKCancelForm("frmSymbologyWizard", N_("Barcode wizard"), parent),
      FBarcode(barcode),
      FChoices(choices),
      FPages(new QStackedWidget),
      FItemPage(new TItemPage(barcode.GetBCConstruction(), std::move(identifiers), label)) {
  TzelBCConstruction& items = barcode.GetBCConstruction();
  FPages->addWidget(FItemPage);
  if (dynamic_cast<TzelBC_QR*>(&barcode)) {
    choices.TakeFrom(items, barcode.GetText());
    FQRPage = new TQRPage(items, label, choices);
    FPages->addWidget(FQRPage);
    AddTypeSelector();
    ShowType(items.WizardMode() == bcwvCard);
  } else {
    FItemPage->ShowItems();
  }
  Content().addWidget(FPages);
  resize(860, 620);
  FFirstState = State();
}

QByteArray TfrmSymbologyWizard::State() const {
  return StoredForm(FBarcode.GetBCConstruction()) + static_cast<char>(FChoices.Type) +
         FChoices.Encryption.toUtf8();
}

void TfrmSymbologyWizard::AddTypeSelector() {
  // The types in the order of TzelBarcodeWizardMode, beginning with bcwURL.
  static constexpr const char* kTypes[] = {N_("URL"), N_("Contact (vcard)"), N_("Phone"),
                                           N_("SMS"), N_("Email"),           N_("Wifi login")};
  constexpr int kFirst = static_cast<int>(bcwURL);
  auto* const types = new QComboBox;
  SetChoices(*types, kTypes);
  types->setCurrentIndex(static_cast<int>(FChoices.Type) - kFirst);
  connect(types, &QComboBox::activated, this, [this](int index) {
    const auto type = static_cast<TzelBarcodeWizardMode>(kFirst + index);
    if (std::exchange(FChoices.Type, type) != type) ShowType(false);
  });
  auto* const form = new QFormLayout;
  form->setFieldGrowthPolicy(QFormLayout::FieldsStayAtSizeHint);
  wizards::AddRow(*form, N_("Select data type"), types);
  Content().addLayout(form);
}

void TfrmSymbologyWizard::ShowType(bool keepsCard) {
  FQRPage->ShowType();
  if (FChoices.Type != bcwvCard) return FPages->setCurrentWidget(FQRPage);
  TzelBCConstruction& items = FBarcode.GetBCConstruction();
  if (!keepsCard) items.Clear();
  items.SetWizardMode(bcwvCard);
  FItemPage->ShowItems();
  FPages->setCurrentWidget(FItemPage);
}

bool TfrmSymbologyWizard::OnOKButtonClick() {
  if (State() == FFirstState) {
    reject();
    return false;
  }
  if (FPages->currentWidget() == FQRPage) FQRPage->SetQRData();
  // The link is removed before setting the text, because removing it may set the text of its
  // source.
  if (!FQRPage) FBarcode.GetDataLink()->ClearLink();
  FBarcode.SetText(FItemPage->Result());
  if (auto* const qr = dynamic_cast<TzelBC_QR*>(&FBarcode)) qr->SetModel(TzelQRCodeModel::bcMODEL2);
  return true;
}

}  // namespace orv::bcwizard
