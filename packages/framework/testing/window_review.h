// Checks windows as a user with a small screen would see them. Set ORV_PICTURES to a folder to save
// their pictures there as NAME_LANGUAGE_STYLE.png. QT_SCALE_FACTOR=2 simulates a high-resolution
// screen.
#pragma once

#include <gtest/gtest.h>

#include <QAbstractItemView>
#include <QDir>
#include <QFileDialog>
#include <QFormLayout>
#include <QLabel>
#include <QRegularExpression>
#include <QStackedWidget>
#include <QTabBar>
#include <QTabWidget>
#include <QTest>
#include <QToolButton>

#include "packages/framework/look/app_style.h"
#include "packages/framework/translation/language.h"

namespace orv::testing {

// The size that a screen of 1280 by 720 pixels leaves for the content of a window.
inline constexpr QSize kSmallScreen(1270, 660);

inline bool IsCut(const QWidget& control) {
  if (const auto* const label = qobject_cast<const QLabel*>(&control)) {
    return label->wordWrap() ? label->heightForWidth(label->width()) > label->height()
                             : label->sizeHint().width() > label->width();
  }
  const auto* const button = qobject_cast<const QAbstractButton*>(&control);
  const bool hasText = button
                           ? !button->text().isEmpty() && !qobject_cast<const QToolButton*>(button)
                           : qobject_cast<const QTabBar*>(&control) != nullptr;
  return hasText && control.sizeHint().width() > control.width();
}

inline void SavePictures(const QString& name, QWidget& window) {
  const QDir folder(qEnvironmentVariable("ORV_PICTURES"));
  const std::pair<TzelAppStyle, const char*> styles[] = {{TzelAppStyle::Black, "black"},
                                                         {TzelAppStyle::Blue, "blue"},
                                                         {TzelAppStyle::Silver, "silver"}};
  for (const auto& [style, styleName] : styles) {
    ApplyAppStyle(style);
    QTest::qWait(30);
    const QString file = QString("%1_%2_%3.png").arg(name, GetCurrentLanguage(), styleName);
    EXPECT_TRUE(window.grab().save(folder.filePath(file))) << file.toStdString();
  }
}

// Returns whether a tab bar is still as wide as its captions were in another language, or whether a
// picture was made for another screen resolution and is blurred.
inline bool IsStale(const QWidget& control) {
  if (const auto* const label = qobject_cast<const QLabel*>(&control)) {
    const QPixmap picture = label->pixmap();
    return !picture.isNull() && picture.devicePixelRatio() != label->devicePixelRatio();
  }
  const auto* const tabs = qobject_cast<const QTabBar*>(&control);
  for (int i = 0; tabs && i < tabs->count(); ++i) {
    const int width = tabs->fontMetrics().horizontalAdvance(tabs->tabText(i));
    if (tabs->isTabVisible(i) && width > tabs->tabRect(i).width()) return true;
  }
  return false;
}

// Returns whether the form has hidden rows and also one whose height depends on its width, such as
// a wrapped text. QFormLayout then writes outside its memory.
inline bool BreaksQt(const QFormLayout& form) {
  bool hasHiddenRows = false;
  for (int row = 0; row < form.rowCount(); ++row) hasHiddenRows |= !form.isRowVisible(row);
  return hasHiddenRows && form.hasHeightForWidth();
}

// Reports an error when the window is too large, a text is cut off or an untranslated key, or a
// button is empty.
inline void LookAt(const QString& name, QWidget& window) {
  static const QRegularExpression rawKey("^@|^[a-z]+[A-Z]|%[sd]");
  SCOPED_TRACE(name.toStdString());
  // Each round lets a change of size reach the next outer layout.
  for (int round = 0; round < 10; ++round) QApplication::processEvents();
  EXPECT_EQ(window.size().boundedTo(kSmallScreen), window.size());
  for (const QWidget* const control : window.findChildren<QWidget*>()) {
    if (!control->isVisible()) continue;
    EXPECT_FALSE(IsStale(*control)) << control->metaObject()->className();
    const QString text = control->property("text").toString();
    SCOPED_TRACE(control->metaObject()->className() + (" " + text.toStdString()));
    EXPECT_FALSE(IsCut(*control));
    if (qobject_cast<const QLabel*>(control) || qobject_cast<const QAbstractButton*>(control)) {
      EXPECT_FALSE(text.contains(rawKey));
    }
    if (const auto* const button = qobject_cast<const QToolButton*>(control)) {
      EXPECT_FALSE(text.isEmpty() && button->icon().isNull() && button->arrowType() == Qt::NoArrow);
    }
  }
  for (const auto* const form : window.findChildren<QFormLayout*>()) EXPECT_FALSE(BreaksQt(*form));
  // Copying with Ctrl+C must also work when there is no current cell.
  for (const auto* const view : window.findChildren<QAbstractItemView*>()) {
    if (view->model()) {
      EXPECT_FALSE(view->model()->data({}).isValid());
    }
  }
  if (qEnvironmentVariableIsSet("ORV_PICTURES")) SavePictures(name, window);
}

// Returns the outermost visible stack of pages in `part`, or null.
inline QStackedWidget* PagerIn(const QWidget& part) {
  for (QStackedWidget* const pages : part.findChildren<QStackedWidget*>())
    if (pages->isVisible()) return pages;
  return nullptr;
}

// Checks the window with each page of `part` shown, including pages inside pages.
inline void LookAtPages(const QString& name, QWidget& window, QWidget& part) {
  auto* const pages = PagerIn(part);
  if (!pages || qobject_cast<QFileDialog*>(&window)) return LookAt(name, window);
  auto* const tabs = qobject_cast<QTabWidget*>(pages->parent());
  for (int i = 0; i < pages->count(); ++i) {
    if (tabs && !tabs->isTabVisible(i)) continue;
    tabs ? tabs->setCurrentIndex(i) : pages->setCurrentIndex(i);
    LookAtPages(name + QString::number(i), window, *pages->widget(i));
  }
}
inline void LookAtPages(const QString& name, QWidget& window) {
  LookAtPages(name, window, window);
}

// Calls `look` in each language. It must create the windows again, because some texts are set only
// once.
inline void InEachLanguage(const std::function<void()>& look) {
  ApplyAppStyle(TzelAppStyle::Silver);
  for (const char* const language : {"de_DE", "en_US"}) {
    UseLanguage(language);
    look();
  }
}

}  // namespace orv::testing
