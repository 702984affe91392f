// One barcode of every class, with data that it can encode.
#pragma once

#include "drawing/shapes/registry/shape_registry.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/testing/document_fixture.h"

namespace orv::testing {

struct TSampleBarcode {
  const char* Class;  // without "TzelBC_"
  const char* Text;
  // The name of the format in ZXing; null when ZXing cannot read it.
  const char* Format = nullptr;
  // ZXing's result, if it differs from the text.
  const char* Read = nullptr;
};

inline constexpr TSampleBarcode kSampleBarcodes[] = {
    {"2of5Interleaved", "12345678", "ITF"},
    {"ITF14", "1540014128876", "ITF", "15400141288763"},
    {"SCC14", "1540014128876", "ITF", "15400141288763"},
    {"AddOn2", "12"},
    {"AddOn5", "54495"},
    {"Codabar", "A40156B", "Codabar"},
    {"Code39", "LABEL-39", "Code39"},
    {"HIBC", "+A123B", "Code39", "a123B"},  // ZXing reads "+A" as an "a" in full ASCII
    {"PZN", "123456", "Code39", "-01234562"},
    {"Code93", "LABEL-93", "Code93"},
    {"Code128", "Label 128", "Code128"},
    {"EAN128", "(01)09501101530003", "Code128", "0109501101530003"},
    {"EAN18", "(00)340123450000000000", "Code128", "00340123450000000000"},
    {"DBP", "56310243031", "ITF", "563102430313"},
    {"MSI", "1234567"},
    {"Plessey", "12AB34"},
    {"Postnet", "12345"},
    {"FIM", "C"},
    {"EAN8", "9638507", "EAN-8", "96385074"},
    {"JAN8", "4901234", "EAN-8", "49012347"},
    {"EAN13", "400638133393", "EAN-13", "4006381333931"},
    {"JAN13", "490123456789", "EAN-13", "4901234567894"},
    {"UPCA", "03600029145", "UPC-A", "036000291452"},
    {"UPCE", "0425261", "UPC-E", "04252614"},
    {"UPCE0", "04210000526", "UPC-E", "04252614"},
    {"Aztec", "Aztec label", "Aztec"},
    {"QR", "https://example.org/a", "QRCode"},
    {"DataMatrix", "Matrix label", "DataMatrix"},
    {"EANDatamatrix", "(01)09501101530003", "DataMatrix", "0109501101530003"},
    {"Maxicode", "Maxi label", "MaxiCode", "Maxi label    "},  // short data is padded
    {"PDF417", "Stacked label", "PDF417"},
    {"MicroPDF417", "Micro label"},
    {"CodablockF", "Codablock label"},
    {"RSS14", "0950110153000", "DataBar", "09501101530003"},
    {"GS1Databar", "0950110153000", "DataBar", "09501101530003"},
    {"RSS14Limited", "0950110153000"},
    {"RSS14Expanded", "(01)09501101530003(10)AB", "DataBarExpanded"}};

class BarcodeTest : public DocumentTest {
 protected:
  BarcodeTest() {
    Document.LayoutProperties().SetWidth(330);
    Document.LayoutProperties().SetHeight(260);
    Document.UpdateLayersSize();
  }

  // Adds a barcode that is 60 units high, with its reference point at (100, 160) unless another is
  // given.
  template <typename T>
  T& AddBarcode(const QString& text) {
    return static_cast<T&>(AddBarcode(&T::kClass, text));
  }
  TzelBarcode& AddBarcode(const TZWDeShapeClass* barcodeClass, const QString& text,
                          TPointF at = {100, 160}) {
    auto& barcode = dynamic_cast<TzelBarcode&>(*Document.AddBarCodeObject(barcodeClass));
    barcode.SetBounds(at.x, at.y - 60, 0, 60);
    barcode.SetText(text);
    return barcode;
  }
  static const TZWDeShapeClass* ClassOf(const TSampleBarcode& sample) {
    return TZWDeRegister::FindShape(QStringLiteral("TzelBC_") + sample.Class);
  }
  // Adds all sample barcodes, in rows of six.
  std::vector<TzelBarcode*> AddSamples() {
    std::vector<TzelBarcode*> all;
    for (const TSampleBarcode& sample : kSampleBarcodes) {
      const auto i = static_cast<int>(all.size());
      all.push_back(
          &AddBarcode(ClassOf(sample), sample.Text, {20 + i % 6 * 200, 130 + i / 6 * 135}));
    }
    return all;
  }

  void SetResolution(int dotsPerMM) {
    using enum TZWDeKindOfLayer;
    Document.GetActiveLayer()->SetKindOfLayer(dotsPerMM == 8    ? zwdekol200
                                              : dotsPerMM == 12 ? zwdekol300
                                                                : zwdekol600);
  }
};

}  // namespace orv::testing
