#include "monitors/port/usb_models.h"

namespace portmon {
namespace {

constexpr struct {
  std::u16string_view ModelName;
  std::u16string_view UsbId;
} kUsbModelTable[] = {
    {u"ORV T56/203", u"VID_1209&PID_0A01"},    {u"ORV T56/300", u"VID_1209&PID_0A02"},
    {u"ORV T56/600", u"VID_1209&PID_0A03"},    {u"ORV T104/203", u"VID_1209&PID_0A04"},
    {u"ORV T104/300", u"VID_1209&PID_0A05"},   {u"ORV T104/600", u"VID_1209&PID_0A06"},
    {u"ORV T128/203", u"VID_1209&PID_0A07"},   {u"ORV T128/300", u"VID_1209&PID_0A08"},
    {u"ORV T168/203", u"VID_1209&PID_0A09"},   {u"ORV T168/300", u"VID_1209&PID_0A0A"},
    {u"ORV T56P/203", u"VID_1209&PID_0A0B"},   {u"ORV T56P/300", u"VID_1209&PID_0A0C"},
    {u"ORV T56P/600", u"VID_1209&PID_0A0D"},   {u"ORV T104P/203", u"VID_1209&PID_0A0E"},
    {u"ORV T104P/300", u"VID_1209&PID_0A0F"},  {u"ORV T104P/600", u"VID_1209&PID_0A10"},
    {u"ORV T128P/203", u"VID_1209&PID_0A11"},  {u"ORV T128P/300", u"VID_1209&PID_0A12"},
    {u"ORV T168P/203", u"VID_1209&PID_0A13"},  {u"ORV T168P/300", u"VID_1209&PID_0A14"},
    {u"ORV T56L/203", u"VID_1209&PID_0A15"},   {u"ORV T56L/300", u"VID_1209&PID_0A16"},
    {u"ORV T56L/600", u"VID_1209&PID_0A17"},   {u"ORV T104L/203", u"VID_1209&PID_0A18"},
    {u"ORV T104L/300", u"VID_1209&PID_0A19"},  {u"ORV T104L/600", u"VID_1209&PID_0A1A"},
    {u"ORV T128L/203", u"VID_1209&PID_0A1B"},  {u"ORV T128L/300", u"VID_1209&PID_0A1C"},
    {u"ORV T168L/203", u"VID_1209&PID_0A1D"},  {u"ORV T168L/300", u"VID_1209&PID_0A1E"},
    {u"ORV T56PL/203", u"VID_1209&PID_0A1F"},  {u"ORV T56PL/300", u"VID_1209&PID_0A20"},
    {u"ORV T56PL/600", u"VID_1209&PID_0A21"},  {u"ORV T104PL/203", u"VID_1209&PID_0A22"},
    {u"ORV T104PL/300", u"VID_1209&PID_0A23"}, {u"ORV T104PL/600", u"VID_1209&PID_0A24"},
    {u"ORV T128PL/203", u"VID_1209&PID_0A25"}, {u"ORV T128PL/300", u"VID_1209&PID_0A26"},
    {u"ORV T168PL/203", u"VID_1209&PID_0A27"}, {u"ORV T168PL/300", u"VID_1209&PID_0A28"},
    {u"ORV K80/203", u"VID_1209&PID_0A29"},    {u"ORV K80/300", u"VID_1209&PID_0A2A"},
    {u"ORV K104/203", u"VID_1209&PID_0A2B"},   {u"ORV K104/300", u"VID_1209&PID_0A2C"},
};

}  // namespace

std::u16string_view FindUsbId(std::u16string_view modelName) {
  for (const auto& row : kUsbModelTable)
    if (row.ModelName == modelName) return row.UsbId;
  return modelName.starts_with(u"VID_") ? modelName : std::u16string_view();
}

}  // namespace portmon
