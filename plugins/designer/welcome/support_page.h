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
  // A line that begins with an icon; with a link, its text opens that. Nothing for an empty text.
  void AddContact(QBoxLayout& column, const char* icon, const QString& text,
                  const QString& link = {});
};

}  // namespace orv
