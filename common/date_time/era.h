// The eras by which some locales, such as Japan's, also count their years. For other locales, both
// texts are empty.
#pragma once

#include <QDate>
#include <QString>

namespace orv {

QString EraName(QDate date);

// The year of the era. A width of 2 fills it up with zeros to two digits, a larger one to four.
QString EraYear(QDate date, qsizetype width);

}  // namespace orv
