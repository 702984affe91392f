#include "testing/printer/barcodes.h"

#include <zint.h>

#include <cmath>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace orv::testing {
namespace {

enum class Form {
  Modules,    // bars with widths of whole modules
  TwoWidths,  // narrow and wide bars with a ratio
  Rows,       // rows of bars with a given height
  Matrix,
};

struct Symbology {
  const char* Word;
  int Number;  // zint's number
  Form Shape;
  int InputMode = UNICODE_MODE;
};

constexpr int kElementStrings = GS1_MODE | GS1PARENS_MODE | GS1NOCHECK_MODE;

constexpr Symbology kSymbologies[] = {
    {"2of5interleaved", BARCODE_C25INTER, Form::TwoWidths},
    {"addon2", BARCODE_EANX, Form::Modules},
    {"addon5", BARCODE_EANX, Form::Modules},
    {"aztec", BARCODE_AZTEC, Form::Matrix},
    {"codabar", BARCODE_CODABAR, Form::TwoWidths},
    {"codablockf", BARCODE_CODABLOCKF, Form::Rows},
    {"code39", BARCODE_CODE39, Form::TwoWidths},
    {"code39full", BARCODE_EXCODE39, Form::TwoWidths},
    {"code93", BARCODE_CODE93, Form::Modules},
    {"code128", BARCODE_CODE128, Form::Modules},
    {"datamatrix", BARCODE_DATAMATRIX, Form::Matrix},
    {"dbp", BARCODE_DPIDENT, Form::TwoWidths},
    {"ean8", BARCODE_EANX, Form::Modules},
    {"ean13", BARCODE_EANX, Form::Modules},
    {"ean128", BARCODE_GS1_128, Form::Modules, kElementStrings},
    {"eandatamatrix", BARCODE_DATAMATRIX, Form::Matrix, kElementStrings},
    {"hibc", BARCODE_CODE39, Form::TwoWidths},
    {"jan8", BARCODE_EANX, Form::Modules},
    {"jan13", BARCODE_EANX, Form::Modules},
    {"micropdf417", BARCODE_MICROPDF417, Form::Rows},
    {"msi", BARCODE_MSI_PLESSEY, Form::TwoWidths},
    {"pdf417", BARCODE_PDF417, Form::Rows},
    {"plessey", BARCODE_PLESSEY, Form::TwoWidths},
    {"qrcode", BARCODE_QRCODE, Form::Matrix},
    {"rss14", BARCODE_DBAR_OMN, Form::Modules},
    {"rssexpanded", BARCODE_DBAR_EXP, Form::Modules, kElementStrings},
    {"rsslimited", BARCODE_DBAR_LTD, Form::Modules},
    {"upca", BARCODE_UPCA, Form::Modules},
    {"upce", BARCODE_UPCE, Form::Modules},
};

struct FreeSymbol {
  void operator()(zint_symbol* symbol) const { ZBarcode_Delete(symbol); }
};
using Symbol = std::unique_ptr<zint_symbol, FreeSymbol>;

bool IsDark(const zint_symbol& symbol, int x, int y) {
  return symbol.encoded_data[y][x / 8] >> (x % 8) & 1;
}

class BarcodeDrawer {
 public:
  BarcodeDrawer(const QStringList& arguments, const QString& data, double dotsPerUnit)
      : FArguments(arguments),
        FOptions(arguments.value(0).toLower().split(u'+')),
        FSymbology(SymbologyOf(FOptions.takeFirst())),
        FData(ForZint(data, FSymbology).toUtf8()),
        FDotsPerUnit(dotsPerUnit) {}

  PrinterBarcode Draw() const {
    const Symbol symbol = Encode();
    const bool isMatrix = FSymbology.Shape == Form::Matrix;
    const int module = Dots(isMatrix ? 1 : 2);
    PrinterBarcode barcode;
    for (int row = 0; row < symbol->rows; ++row) DrawRow(*symbol, row, module, barcode);
    if (HasOption("bars") || HasOption("upbar")) DrawBearer(0, module, barcode);
    if (HasOption("bars") || HasOption("downbar"))
      DrawBearer(barcode.Size.height() - module, module, barcode);
    return barcode;
  }

 private:
  static const Symbology& SymbologyOf(const QString& word) {
    for (const Symbology& symbology : kSymbologies)
      if (word == QLatin1String(symbology.Word)) return symbology;
    throw std::runtime_error("cannot draw the barcode " + word.toStdString());
  }

  static QString ForZint(const QString& data, const Symbology& symbology) {
    // Zint adds the check digit of an EAN-8 itself, and would make eight digits an EAN-13.
    const std::string_view word = symbology.Word;
    return word == "ean8" || word == "jan8" ? data.left(7) : data;
  }

  double Number(int argument) const { return FArguments.value(argument).toDouble(); }
  int Dots(int argument) const { return std::max(qRound(Number(argument) * FDotsPerUnit), 1); }

  bool HasOption(const char* name) const { return FOptions.contains(QLatin1String(name)); }
  // Returns the number after a name, such as 23 in "el23".
  int OptionNumber(const char* name, int otherwise) const {
    for (const QString& option : FOptions) {
      bool isNumber = false;
      const int number = option.mid(static_cast<qsizetype>(std::strlen(name))).toInt(&isNumber);
      if (isNumber && option.startsWith(QLatin1String(name))) return number;
    }
    return otherwise;
  }

  Symbol Encode() const {
    switch (FSymbology.Number) {
      case BARCODE_QRCODE:
        return Encode(QRLevel(), 0);
      case BARCODE_AZTEC:
        return Encode(AztecLevel(), 0);
      case BARCODE_DATAMATRIX:
        return EncodeDataMatrix();
      case BARCODE_MICROPDF417:
        return Encode(-1, OptionNumber("cols", 0));
      case BARCODE_PDF417:
        return EncodePDF417();
      default:
        return Encode(-1, HasCheckDigit() ? 1 : 0);
    }
  }

  bool HasCheckDigit() const {
    const bool isHIBC = FArguments[0].compare("hibc", Qt::CaseInsensitive) == 0;
    return isHIBC || HasOption("mod10") || HasOption("mod16") || HasOption("mod43");
  }

  int QRLevel() const {
    return HasOption("elh") ? 4 : HasOption("elq") ? 3 : HasOption("elm") ? 2 : 1;
  }

  // Returns zint's number for the level of error correction, from 10 to 50 percent.
  int AztecLevel() const {
    const int percent = OptionNumber("el", 23);
    return percent < 17 ? 1 : percent < 30 ? 2 : percent < 43 ? 3 : 4;
  }

  // Without a given size, chooses the smallest symbol of the shape that holds the data.
  Symbol EncodeDataMatrix() const {
    constexpr int kFirstRectangle = 25;
    constexpr int kSizes = 30;
    const int rows = OptionNumber("rows", 0);
    const int columns = OptionNumber("cols", 0);
    const bool isRectangle = HasOption("rect");
    for (int size = isRectangle ? kFirstRectangle : 1; size <= kSizes; ++size) {
      Symbol symbol = TryToEncode(-1, size);
      if (symbol && (rows == 0 || (symbol->rows == rows && symbol->width == columns)))
        return symbol;
    }
    return Encode(-1, 0);
  }

  // Without given columns, a printer chooses a symbol that is about as wide as high.
  Symbol EncodePDF417() const {
    constexpr int kMostColumns = 30;
    Symbol best;
    double leastError = 0;
    for (int columns = 1; columns <= kMostColumns; ++columns) {
      Symbol symbol = TryToEncode(OptionNumber("el", -1), columns);
      if (!symbol) continue;
      const double error =
          std::abs(std::log(symbol->width * Number(2) / (symbol->rows * Number(1))));
      if (best && error >= leastError) continue;
      best = std::move(symbol);
      leastError = error;
    }
    return best ? std::move(best) : Encode(-1, 0);
  }

  // Throws for data that zint refuses.
  Symbol Encode(int option1, int option2) const {
    std::string complaint;
    Symbol symbol = TryToEncode(option1, option2, &complaint);
    if (!symbol)
      throw std::runtime_error(FArguments[0].toStdString() + " of \"" + FData.toStdString() +
                               "\": " + complaint);
    return symbol;
  }

  Symbol TryToEncode(int option1, int option2, std::string* complaint = nullptr) const {
    Symbol symbol(ZBarcode_Create());
    symbol->symbology = FSymbology.Number;
    symbol->input_mode = FSymbology.InputMode;
    symbol->option_1 = option1;
    symbol->option_2 = option2;
    const int result =
        ZBarcode_Encode(symbol.get(), reinterpret_cast<const unsigned char*>(FData.constData()),
                        static_cast<int>(FData.size()));
    if (result < ZINT_ERROR) return symbol;
    if (complaint) *complaint = symbol->errtxt;
    return nullptr;
  }

  void DrawRow(const zint_symbol& symbol, int row, int module, PrinterBarcode& barcode) const {
    const int top = barcode.Size.height();
    const int height = Dots(1);
    int x = 0;
    for (int begin = 0, end = 0; begin < symbol.width; begin = end) {
      while (end < symbol.width && IsDark(symbol, end, row) == IsDark(symbol, begin, row)) ++end;
      const bool isWide = FSymbology.Shape == Form::TwoWidths && end - begin > 1;
      const int width = isWide ? qRound(Number(3) * module) : (end - begin) * module;
      if (IsDark(symbol, begin, row)) barcode.Bars.emplace_back(x, top, width, height);
      x += width;
    }
    barcode.Size = {x, top + height};
  }

  static void DrawBearer(int top, int module, PrinterBarcode& barcode) {
    barcode.Bars.emplace_back(-module, top, barcode.Size.width() + 2 * module, module);
  }

  const QStringList& FArguments;
  QStringList FOptions;
  const Symbology& FSymbology;
  const QByteArray FData;
  const double FDotsPerUnit;
};

}  // namespace

PrinterBarcode DrawBarcode(const QStringList& arguments, const QString& data, double dotsPerUnit) {
  return BarcodeDrawer(arguments, data, dotsPerUnit).Draw();
}

}  // namespace orv::testing
