// A device context for tests, inside a started document, that keeps the bytes which it writes.
#pragma once

#include <deque>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/testing/temporary_root.h"
#include "driver/render/context/driver_pdev.h"

namespace thermdrv::testing {

using Settings = std::vector<std::pair<int, int32_t>>;
using Templates = std::vector<std::pair<int, std::string>>;

class TestContext {
 public:
  // A bare model without templates, fonts and barcodes: 200 dpi, a page of 800 x 600 dots, one
  // pass, one copy, blocks of 8 x 1 dots. All other numbers are 0 unless `settings` name them.
  explicit TestContext(const Settings& settings = {}, const Templates& templates = {});

  // A model of the model library with its default settings, in dots. `settings` are set before
  // the conversion, lengths in tenths of a millimetre.
  explicit TestContext(const char* modelName, const Settings& settings = {});

  TestContext(const TestContext&) = delete;
  TestContext& operator=(const TestContext&) = delete;
  ~TestContext();

  DriverPdev& Pdev() { return *FPdev; }
  DriverPdev* operator->() { return FPdev; }
  operator DriverPdev&() { return *FPdev; }

  // Sets a parameter or capability, object capabilities included.
  void Set(int number, int32_t value);
  void Set(const Settings& settings);
  void SetTemplate(int slot, std::string text);
  // Gives each slot a template that writes the slot's name and a blank.
  void NameAllSlots();
  // Adds a font to the model and returns its number.
  int AddFont(const DeviceFont& font);
  void UsePrivateMode();
  // Turns private mode on and starts a label program's job; `mode` is an ExportMode.
  void UseLabelProgram(int16_t mode);
  // Declares and defines a variable.
  Variable& AddVariable(const VariableDefinition& definition);

  // The bytes written since the last call.
  std::string TakeOutput() { return std::exchange(FOutput, {}); }
  // Empties the element queue and returns the bytes of its commands in order.
  std::string TakeQueued();
  // Makes all later writes to the spooler fail.
  void FailWrites() { FFailing = true; }

 protected:
  // For a derived class whose device context is created and owned elsewhere.
  explicit TestContext(std::nullptr_t) {}
  void Adopt(DriverPdev& pdev);

 private:
  SpoolWriter::Sink Recorder();
  void Open(std::unique_ptr<PrinterModel> model);

  std::optional<base::testing::TemporaryRoot> FRoot;
  std::deque<std::string> FTemplates;
  std::optional<DriverPdev> FOwned;
  DriverPdev* FPdev = nullptr;
  std::string FOutput;
  bool FFailing = false;
};

}  // namespace thermdrv::testing
