// The generators of the symbologies, and the steps that they share. Each fills the element's
// parameters from its record and expands the model's templates.
#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/state/record_view.h"
#include "driver/render/symbologies/barcode_records.h"

namespace thermdrv {

// The command templates that print a symbol. In a job that prints a stored form, RecallElement
// replaces those of Stacked and Linear.
enum class BarcodeSlots {
  Matrix,   // PDF417
  Stacked,  // PDF417
  Linear,   // Barcode, then Barcode2
};

// The barcode that is being sent.
struct BarcodeElement {
  DriverPdev& Pdev;
  Rect Area;
  RecordView Record;
  int Type;

  template <typename Form>
  bool HasForm() const {
    return Record.Word(0) == kRecordLength<Form>;
  }
  template <typename Form>
  std::string_view DataOf(const Form& form) const {
    return Record.Bytes(sizeof form, form.DataLength);
  }

  // Adds the page's rotation to the record's.
  int32_t RotationOnPrinter(int32_t rotation) const;
  // The length of the rectangle's side that runs from the symbol's top to its bottom.
  int32_t Depth(int32_t rotation) const { return rotation % 2 == 0 ? Area.Height() : Area.Width(); }
  Point Anchor(int32_t rotation, Point offset = {}) const;

  // Clears the parameters and sets those that all barcodes have. Returns false if the printer still
  // has the element in its memory, so that no command is necessary.
  bool Begin(int32_t rotation, Point anchor, std::optional<std::string_view> data = {}) const;
  void SetSize(int widthParam, int heightParam) const;
  void AddFlags(int32_t flags) const;

  std::string Escaped(std::string_view data, int asType) const;
  // Returns whether the data refers to a variable. This is only possible in jobs of a label
  // program.
  bool IsReference(std::string_view data) const;
  // Replaces the date and time placeholders of a label program, and sets the Flag bits that inform
  // the templates about them.
  void ReplacePlaceholders(std::string& data) const;

  // Expands the templates with the data. False when the data is too long for a template.
  bool Emit(BarcodeSlots slots, std::string_view data) const;
};

// Bits of the element parameter "Flag" of barcodes.
enum BarcodeFlag : int32_t {
  kTimeInBarcode = 0x200,
  kDateInBarcode = 0x400,
  kBarcodeOfVariables = 0x8000,
};

// Returns the value if it is within the limits, otherwise `lowest`.
inline int32_t OrLowest(int32_t value, int32_t lowest, int32_t highest) {
  return value >= lowest && value <= highest ? value : lowest;
}

// Returns whether the driver must write code sets and start characters into the data, because the
// printer's language has no parameters for them.
inline bool TakesFramedData(const DriverPdev& pdev) {
  const int32_t type = pdev.PrinterType();
  return (type >= 1 && type <= 15) || type == 800 || type == 801;
}

// Returns whether the printer prints the human-readable line in a fixed size, independent of the
// module width.
inline bool HasFixedTextLine(const DriverPdev& pdev) {
  return pdev.PrinterType() >= 900 && pdev.PrinterType() <= 950;
}

// Returns the variable that the current element shows, or null.
Variable* ElementVariable(DriverPdev& pdev);

// For a variable that joins others: writes the printer's expression for it, and stores the
// expression as its value.
const std::string& ExpandConcatenation(DriverPdev& pdev, Variable& variable);

bool EmitPdf417Barcode(const BarcodeElement& element, const ModelBarcode& definition);
bool EmitRssBarcode(const BarcodeElement& element);
bool EmitDataMatrixBarcode(const BarcodeElement& element, const ModelBarcode& definition);
bool EmitMaxiCodeBarcode(const BarcodeElement& element);
bool EmitAztecBarcode(const BarcodeElement& element);
bool EmitQrBarcode(const BarcodeElement& element, const ModelBarcode& definition);
bool EmitLinearBarcode(const BarcodeElement& element, const ModelBarcode& definition);

}  // namespace thermdrv
