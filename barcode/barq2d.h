// The barcode encoders. Each one converts the data of one symbology to 16-bit words, which the
// caller draws.
//
// `data` is zero-terminated. The caller provides the output buffers, which have 32,768 words and
// are filled with zeros. 0 means success; after any other result, nothing is drawn. Lengths are in
// dots unless their name says otherwise. `checkMethod` selects a check character to append, 0 for
// none. All functions are thread-safe.
#pragma once

#include <cstdint>

#include "barq2d_export.h"

extern "C" {

// Linear symbologies: alternating widths of bars and spaces, closed by 0 and 1234.
BARQ2D_EXPORT int32_t ean13_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                    int32_t module, int32_t noPriceCheck, int32_t checkMethod);
BARQ2D_EXPORT int32_t ean8_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                   int32_t module, int32_t checkMethod);
BARQ2D_EXPORT int32_t upca_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                   int32_t module, int32_t extendedText, int32_t noPriceCheck,
                                   int32_t checkMethod);
BARQ2D_EXPORT int32_t upce_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                   int32_t module, int32_t extendedText, int32_t checkMethod);
BARQ2D_EXPORT int32_t upce0_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                    int32_t module, int32_t extendedText, int32_t checkMethod);
BARQ2D_EXPORT int32_t add2_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                   int32_t module);
BARQ2D_EXPORT int32_t add5_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                   int32_t module);
BARQ2D_EXPORT int32_t a39_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                  int32_t module, int32_t wide, int32_t extendedText,
                                  int32_t checkMethod);
BARQ2D_EXPORT int32_t c39full_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                      int32_t module, int32_t wide, int32_t extendedText,
                                      int32_t checkMethod);
BARQ2D_EXPORT int32_t coda_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                   int32_t module, int32_t wide, int32_t checkMethod);
BARQ2D_EXPORT int32_t inter25_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                      int32_t module, int32_t wide, int32_t checkMethod);
BARQ2D_EXPORT int32_t c128_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                   int32_t module, int32_t checkMethod);
BARQ2D_EXPORT int32_t ean128_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                     int32_t module);
BARQ2D_EXPORT int32_t msi_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                  int32_t module, int32_t wide, int32_t checkMethod);
BARQ2D_EXPORT int32_t plessey_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                      int32_t module, int32_t wide, int32_t checkMethod);
BARQ2D_EXPORT int32_t code93_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                     int32_t module, int32_t extendedText, int32_t checkMethod);
BARQ2D_EXPORT int32_t postnet_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                      int32_t dotsPerMm);
BARQ2D_EXPORT int32_t fim_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                  int32_t dotsPerMm);
BARQ2D_EXPORT int32_t dbp_Barcode(const char16_t* data, uint16_t* words, char16_t* text,
                                  int32_t module, int32_t wide, int32_t checkMethod);

// Stacked symbologies: rows of widths, each closed by 666, the last followed by 1234.
BARQ2D_EXPORT int32_t codaBlockF_Barcode(const char16_t* data, uint16_t* words, int32_t module,
                                         int32_t rowHeight, int32_t aspect);
BARQ2D_EXPORT int32_t microPDF_Barcode(const char16_t* data, uint16_t* words, int32_t moduleWidth,
                                       int32_t moduleHeight, int32_t shape, int32_t variant,
                                       int32_t levelOrColumns);

// Matrix symbologies: rows of modules, each closed by 666, the last followed by 1234.
BARQ2D_EXPORT int32_t qrcode_Barcode(const char16_t* data, uint16_t* words, int32_t moduleWidth,
                                     int32_t moduleHeight, int32_t model, int32_t level);
BARQ2D_EXPORT int32_t aztec_Barcode(const char16_t* data, uint16_t* words, int32_t percentage);
BARQ2D_EXPORT int32_t datamatx_Barcode(const char16_t* data, uint16_t* words, int32_t shape,
                                       int32_t rows, int32_t columns);
BARQ2D_EXPORT int32_t eandatamatx_Barcode(const char16_t* data, uint16_t* words, int32_t shape,
                                          int32_t rows, int32_t columns);

// DataBar, with and without a composite component, in four buffers.
BARQ2D_EXPORT int32_t rss_Barcode(const char16_t* linearData, const char16_t* compositeData,
                                  uint16_t* words1, uint16_t* words2, uint16_t* words3,
                                  uint16_t* words4, int32_t module, int32_t height,
                                  int32_t symbology, int32_t mode, int32_t compositeRowHeight,
                                  int32_t composite);
BARQ2D_EXPORT int32_t gs1databar_Barcode(const char16_t* data, uint16_t* words1, uint16_t* words2,
                                         uint16_t* words3, uint16_t* words4, int32_t module,
                                         int32_t height, int32_t symbology, int32_t mode);

// MaxiCode: the places of the bullseye and of each dark hexagon.
BARQ2D_EXPORT int32_t ups_Barcode(const char16_t* data, uint16_t* xs, uint16_t* ys, int32_t mode,
                                  int32_t dotsPerMm);
}
