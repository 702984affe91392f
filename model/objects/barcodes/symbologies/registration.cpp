#include "model/objects/barcodes/symbologies/registration.h"

#include "drawing/shapes/registry/shape_registry.h"
#include "model/objects/barcodes/parts/part_classes.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/barcodes/types/barcode_registry.h"

namespace orv {
namespace {

// The help text has the name of the symbology, unless `helpTopic` is given.
template <typename Barcode>
void Register(const char* name, TzelBarcodeCategory category, TzelBarcodeType type,
              const char* helpTopic = nullptr) {
  TzelRegisterBarcode::RegisterBarcode(
      category, &Barcode::kClass, QString::fromLatin1(name), type,
      QString::asprintf("@%s HelpText", helpTopic ? helpTopic : name));
}

}  // namespace

void RegisterBarcodes() {
  using enum TzelBarcodeCategory;
  using enum TzelBarcodeType;
  RegisterBarcodeParts();
  Register<TzelBC_2of5Interleaved>("2of5interleaved", bcBCCat_1D, bcBarcode_Interleaved2of5);
  Register<TzelBC_AddOn2>("AddOn2", bcBCCat_1D, bcBarcode_Add_On2);
  Register<TzelBC_AddOn5>("AddOn5", bcBCCat_1D, bcBarcode_Add_On5);
  Register<TzelBC_Aztec>("Aztec", bcBCCat_2D, bcBarcode_Aztec);
  Register<TzelBC_Codabar>("Codabar", bcBCCat_1D, bcBarcode_Codabar);
  Register<TzelBC_CodablockF>("CodablockF", bcBCCat_Composite, bcBarcode_CodablockF, "Codablock");
  Register<TzelBC_Code39>("Code39", bcBCCat_1D, bcBarcode_Code39);
  Register<TzelBC_Code93>("Code93", bcBCCat_1D, bcBarcode_Code93);
  Register<TzelBC_Code128>("Code128", bcBCCat_1D, bcBarcode_Code128);
  Register<TzelBC_DataMatrix>("DataMatrix", bcBCCat_2D, bcBarcode_DataMatrix);
  Register<TzelBC_DBP>("DBP", bcBCCat_1D, bcBarcode_DBP);
  Register<TzelBC_EAN8>("EAN8", bcBCCat_1D, bcBarcode_EAN_8);
  Register<TzelBC_EAN13>("EAN13", bcBCCat_1D, bcBarcode_EAN_13);
  Register<TzelBC_FIM>("FIM", bcBCCat_1D, bcBarcode_FIM);
  Register<TzelBC_HIBC>("HIBC", bcBCCat_1D, bcBarcode_HIBC);
  Register<TzelBC_ITF14>("ITF14/SCC14", bcBCCat_1D, bcBarcode_ITF14, "ITF14");
  Register<TzelBC_JAN8>("JAN8", bcBCCat_1D, bcBarcode_JAN_8);
  Register<TzelBC_JAN13>("JAN13", bcBCCat_1D, bcBarcode_JAN_13);
  Register<TzelBC_Maxicode>("Maxicode", bcBCCat_2D, bcBarcode_Maxicode);
  Register<TzelBC_MicroPDF417>("MicroPDF417", bcBCCat_2D, bcBarcode_MicroPDF417);
  Register<TzelBC_MSI>("MSI", bcBCCat_1D, bcBarcode_MSI);
  Register<TzelBC_PDF417>("PDF417", bcBCCat_2D, bcBarcode_PDF417);
  Register<TzelBC_Plessey>("Plessey", bcBCCat_1D, bcBarcode_Plessey);
  Register<TzelBC_Postnet>("Postnet", bcBCCat_1D, bcBarcode_Postnet);
  Register<TzelBC_PZN>("PZN", bcBCCat_1D, bcBarcode_PZN);
  Register<TzelBC_QR>("QR", bcBCCat_2D, bcBarcode_QR);
  Register<TzelBC_GS1Databar>("GS1 Databar", bcBCCat_GS1, bcBarcode_RSS14, "GS1 Databar/RSS14");
  Register<TzelBC_RSS14Limited>("GS1 Databar Limited/RSS Limited", bcBCCat_GS1,
                                bcBarcode_RSS14_Limited, "GS1 Databar Limited/RSS14Limited");
  Register<TzelBC_RSS14Expanded>("GS1 Databar Expanded", bcBCCat_GS1, bcBarcode_RSS14_Expanded,
                                 "GS1 Databar Expanded/RSS14Expanded");
  Register<TzelBC_RSS14Expanded>("RSS14 / GS1 Databar Expanded", bcBCCat_Composite,
                                 bcBarcode_RSS14_Expanded, "GS1 Databar Expanded/RSS14Expanded");
  Register<TzelBC_RSS14>("RSS14", bcBCCat_Composite, bcBarcode_RSS14, "GS1 Databar/RSS14");
  Register<TzelBC_UPCA>("UPCA", bcBCCat_1D, bcBarcode_UPC_A);
  Register<TzelBC_UPCE>("UPCE", bcBCCat_1D, bcBarcode_UPC_E);
  Register<TzelBC_UPCE0>("UPCE0", bcBCCat_1D, bcBarcode_UPC_E0);

  // The user can only create these barcodes when a plug-in offers them, but documents can always
  // contain them.
  for (const TZWDeShapeClass* const barcode :
       {&TzelBC_EAN128::kClass, &TzelBC_EAN18::kClass, &TzelBC_SCC14::kClass,
        &TzelBC_EANDatamatrix::kClass})
    TZWDeRegister::RegisterShape(*barcode, N_("Barcode"));
}

}  // namespace orv
