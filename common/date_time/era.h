// The eras of locales that count their years by them as well, such as Japan's. Other locales have
// none, and both texts are empty.
#pragma once

#include <QDate>
#include <QString>

namespace orv {

QString EraName(QDate date);

// The year of the era with four digits, with two, or with as many as it needs, for a width of 1.
QString EraYear(QDate date, qsizetype width);

}  // namespace orv
