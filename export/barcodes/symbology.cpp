#include "export/barcodes/symbology.h"

#include "model/document/settings/layout_properties.h"
#include "model/objects/barcodes/symbologies/composite.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

QString If(bool condition, const char* option) {
  return condition ? option : QString();
}

// Returns the option for a setting's number. For an unknown number, it is the first option.
QString Choice(auto setting, std::initializer_list<const char*> options) {
  const auto index = static_cast<size_t>(setting);
  return options.begin()[index < options.size() ? index : 0];
}

class TSymbologyWriter {
 public:
  TSymbologyWriter(TQLHelper& helper, const TzelBarcode& barcode)
      : FHelper(helper),
        FBarcode(barcode),
        FSettings(barcode.BarcodePart().Settings()),
        FWord(barcode.GetBarcodeTypeAsText()),
        FWSarea(If(barcode.GetWSArea(), "+WS1")),
        FVerifier(handleVerifier()) {}

  QString Text() const {
    const QString linear = Linear();
    return linear.isEmpty() ? TwoDimensional() : linear + InvertedSyntax();
  }

 private:
  // Returns the command's part for linear barcodes, or an empty text for other symbologies.
  QString Linear() const {
    const QString options = FWSarea + FVerifier + handleBars();
    const QString start = FWord + options;
    const QString sizes = Lengths({FBarcode.GetHeightWithinMarks(), FBarcode.GetNarrowElement()});
    const QString ratio = Ratio();
    const QString standardSizes = FSettings.StandardCodeSize == TzelStandardCodeSize::scsCustomSize
                                      ? sizes
                                      : ",SC" + Number(FSettings.StandardCodeSize);
    const QString xhri = If(FSettings.XHRI, "+XHRI");
    const QString noCheck = If(!FSettings.CheckDigit, "+NOCHECK");
    const QString modulo =
        Choice(FSettings.ModuloCheckDigit, {"", "+MOD10", "+MOD11", "+MOD16", "+MOD36", "+MOD43"});
    const bool hasCheckDigit = FSettings.AdditionalCheckDigit;

    switch (FBarcode.GetBarcodeType()) {
      case bcBarcode_Interleaved2of5:
      case bcBarcode_ITF14:
      case bcBarcode_SCC14:
        return start + If(hasCheckDigit, "+MOD10") + sizes + ratio;
      case bcBarcode_Add_On2:
      case bcBarcode_Add_On5:
      case bcBarcode_EAN_8:
      case bcBarcode_JAN_8:
        return start + standardSizes;
      case bcBarcode_EAN_13:
      case bcBarcode_JAN_13:
        return start + noCheck + standardSizes;
      case bcBarcode_Codabar:
        return start + If(hasCheckDigit, "+MOD16") + sizes + ratio;
      case bcBarcode_Code39:
        return FWord + If(FSettings.FullASCII, "FULL") + options + xhri +
               If(hasCheckDigit, "+MOD43") + sizes + ratio;
      case bcBarcode_Code93:
      case bcBarcode_UPC_E:
      case bcBarcode_UPC_E0:
        return start + xhri + sizes;
      case bcBarcode_UPC_A:
        return start + xhri + noCheck + sizes;
      case bcBarcode_Code128:
        return start + modulo + sizes;
      case bcBarcode_EAN_128:
        return start + sizes;
      case bcBarcode_EAN_18:
        return (FBarcode.GetInterpretation() ? "EAN128" : "ean128") + options + sizes;
      case bcBarcode_DBP:
      case bcBarcode_HIBC:
      case bcBarcode_Plessey:
        return start + sizes + ratio;
      case bcBarcode_MSI:
        return start + modulo + sizes + ratio;
      case bcBarcode_FIM:
        return FWord + FWSarea + FVerifier + Lengths({FBarcode.GetHeightWithinMarks()}) + ",1";
      case bcBarcode_Postnet:
        return FWord + FWSarea + FVerifier;
      case bcBarcode_PZN:
        return "code39" + FWSarea + xhri + FVerifier +
               Lengths({FBarcode.GetBarsHeight(), FBarcode.GetNarrowElement()}) + ratio;
      default:
        return {};
    }
  }

  QString TwoDimensional() const {
    const QString options = FWSarea + FVerifier;
    const QString dot = Lengths({FSettings.DotSize});
    const QString module = Lengths({FSettings.ModuleHeight, FSettings.ModuleWidth});
    switch (FBarcode.GetBarcodeType()) {
      case bcBarcode_Aztec:
        return FWord + FWSarea + "+EL" + Number(FSettings.AztecErrorLevel) + FVerifier + dot;
      case bcBarcode_DataMatrix:
      case bcBarcode_EAN_Datamatrix:
        return FWord + If(FSettings.PrintAsRectangle, "+RECT") + MatrixSize() + options + dot;
      case bcBarcode_QR:
        return FWord + FWSarea + Choice(FSettings.QRErrorLevel, {"+ELL", "+ELM", "+ELQ", "+ELH"}) +
               "+MODEL" + Number(FSettings.QRModel, 1) + FVerifier + dot;
      case bcBarcode_Maxicode:
        return FWord + Choice(FSettings.MaxicodeMode, {"+mode2", "+mode3", "+mode4", "+mode6"}) +
               options;
      case bcBarcode_MicroPDF417:
        return FWord + "+COLS" + Number(FSettings.DataColumns, 1) + options + module;
      case bcBarcode_PDF417: {
        const bool isAutomatic = FSettings.PDF417ErrorLevel == TzelPDF417ErrorLevel::bcPDFERLAuto;
        const QString level = isAutomatic ? QString() : "+EL" + Number(FSettings.PDF417ErrorLevel);
        return FWord + FWSarea + level + FVerifier + module + ",1";
      }
      case bcBarcode_CodablockF: {
        const float row = dynamic_cast<const TzelCompositeBarcode&>(FBarcode).ElmsHeight();
        return FWord + options + Lengths({row, FBarcode.GetNarrowElement()}) + Ratio();
      }
      default:
        return DataBar(dynamic_cast<const TzelBC_RSS14Basic&>(FBarcode));
    }
  }

  // Returns the part for a DataBar. The printer expects the height of a single row. There are three
  // modules between two rows.
  QString DataBar(const TzelBC_RSS14Basic& barcode) const {
    const float narrow = barcode.GetNarrowElement();
    // With quiet-zone marks, the symbol extends into their strip.
    const float height =
        barcode.GetWSArea() ? barcode.GetMMBounds().Height() : barcode.GetHeightWithinMarks();
    float row = height - barcode.CompositeHeight();
    QString mode;
    if (barcode.GetBarcodeType() == bcBarcode_RSS14) {
      mode = Choice(FSettings.RSS14Mode, {"", "+TRUNCATED", "+STACKED", "+STACKEDOMNI"});
      if (FSettings.RSS14Mode == TzelRSS14Mode::rssStackedOmni) {
        row = (row - 3 * narrow) / 2;
      } else if (FSettings.RSS14Mode != TzelRSS14Mode::rssStandard) {
        row = height;
      }
    } else if (barcode.GetBarcodeType() == bcBarcode_RSS14_Expanded &&
               FSettings.ExpandedMode == TzelRSS14ExpandedMode::rssExpandedStacked) {
      mode = "+STACKED4";
      row = (row - 3 * narrow) / 3;
    }
    return FWord + mode + FWSarea + FVerifier + Lengths({row, narrow});
  }

  QString MatrixSize() const {
    const auto [rows, columns] = SizeOf(FSettings.MatrixSize);
    if (rows == 0) return {};
    if (FHelper.HasFullLanguage()) return "+ROWS" + Number(rows) + "+COLS" + Number(columns);
    FHelper.AddMessage(
        N_("Value '%s' for property '%s' not supported for this CPU for object '%s'"),
        Tr(kDMSizeNames[static_cast<size_t>(FSettings.MatrixSize)]), Tr("Size"), FBarcode.Name());
    return {};
  }

  // Returns the option for the verifier. It is left out for a barcode that extends beyond the
  // label, because the verifier would reject every label.
  QString handleVerifier() const {
    const TzelBCVerifier* const verifier = FBarcode.Verifier();
    TRectF label(0, 0, FHelper.LabelDblWidth(), FHelper.LabelSize.Height);
    if (FHelper.Layout.LayoutOrientation() == TzelLayoutOrientation::zelLayLandscape)
      std::swap(label.Right, label.Bottom);
    if (!verifier || FBarcode.GetInvisible() ||
        label != TRectF(label.United(FBarcode.GetRotatedMMBounds())))
      return {};
    const QString option =
        (verifier->Mode() == TzelVerifierMode::bcvVERIFY ? "+VERIFY" : "+GOODBAD") +
        FHelper.printFloat(verifier->Distance());
    return verifier->ReadTimeout() == 0 ? option : option + u':' + Number(verifier->ReadTimeout());
  }

  QString handleBars() const {
    if (FBarcode.GetBars()) return "+BARS";
    return If(FBarcode.GetUpBar(), "+UPBAR") + If(FBarcode.GetDownBar(), "+DOWNBAR");
  }

  QString InvertedSyntax() const {
    if (!FBarcode.GetInverted()) return {};
    const QString quietZone = FHelper.printFloat(FBarcode.GetWSAreaSize());
    return ",n,fl" + quietZone + ",fr" + quietZone + ",fd0,fu0";
  }

  // The ratio is no length, so it is not converted to inches.
  QString Ratio() const { return u',' + printFloat2(FBarcode.GetRatio()); }

  QString Lengths(std::initializer_list<float> lengths) const {
    QString text;
    for (const float mm : lengths) text += u',' + FHelper.printFloat(mm);
    return text;
  }

  template <typename T>
  static QString Number(T value, int plus = 0) {
    return QString::number(static_cast<int>(value) + plus);
  }

  TQLHelper& FHelper;
  const TzelBarcode& FBarcode;
  const TBarSettings& FSettings;
  const QString FWord;
  const QString FWSarea;
  const QString FVerifier;
};

}  // namespace

QString SymbologyPart(TQLHelper& helper, const TzelBarcode& barcode) {
  return TSymbologyWriter(helper, barcode).Text();
}

}  // namespace orv
