// The page with the addresses of the maker's support, and of the reseller if "Reseller.ini" names
// one.
#pragma once

#include <QWidget>

class QBoxLayout;

namespace orv {

class TzelIniFile;

class TSupportPage : public QWidget {
  Q_OBJECT

 public:
  explicit TSupportPage(QWidget* parent = nullptr);

 signals:
  void SupportMailRequested();

 private:
  void AddMaker(QBoxLayout& column);
  void AddReseller(QBoxLayout& column, const TzelIniFile& file);
  // Adds a line with an icon and a text, which opens `link` if there is one. Adds no line if the
  // text is empty.
  void AddContact(QBoxLayout& column, const char* icon, const QString& text,
                  const QString& link = {});
};

}  // namespace orv
