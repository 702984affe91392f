// Barcode records and barcode fonts for tests.
#pragma once

#include <gtest/gtest.h>

#include <string>

#include "driver/modeldb/parameters/barcode_types.h"
#include "driver/render/barcodes/barcode_object.h"
#include "driver/render/symbologies/barcode_records.h"
#include "driver/render/testing/test_context.h"

namespace thermdrv::testing {

inline RecordView ViewOf(std::string& bytes) {
  return RecordView({reinterpret_cast<uint8_t*>(bytes.data()), bytes.size()});
}

template <typename Form>
std::string BarcodeRecord(int type, Form form, std::string_view data = {}) {
  form.Head = {kRecordLength<Form>, static_cast<int16_t>(type)};
  if constexpr (requires { form.DataLength; }) form.DataLength = static_cast<uint16_t>(data.size());
  return std::string(reinterpret_cast<const char*>(&form), sizeof form).append(data);
}

// Draws a barcode and returns the queued commands, or "refused".
inline std::string Drawn(TestContext& context, std::string record,
                         Rect rect = {100, 200, 500, 300}) {
  const bool drawn = DrawBarcodeObject(context, rect, ViewOf(record));
  return (drawn ? "" : "refused") + context.TakeQueued();
}

// Adds a barcode font to the model and returns its number.
inline int AddBarcodeFont(TestContext& context, const BarcodeFontRecord& record) {
  std::vector<BarcodeFontRecord>& records = context->Model->BarcodeFonts;
  records.push_back(record);
  return context.AddFont({.BarcodeFont = static_cast<int16_t>(records.size() - 1)});
}

}  // namespace thermdrv::testing
