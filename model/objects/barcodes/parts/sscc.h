// The Serial Shipping Container Code, which the barcode "EAN18/SSCC18/NVE" holds.
#pragma once

#include <QString>

namespace orv {

// Returns the element string of an SSCC, "(00)" and 18 digits. The data of a column or a counter
// can lack the identifier, its parentheses and the check digit, and it can contain blanks. Returns
// an empty text for other data.
QString ElementOfSSCC(QString data);

}  // namespace orv
