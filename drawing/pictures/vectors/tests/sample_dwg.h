// A DWG drawing of version AC1015, kept here because Debian has no program that writes one.
#pragma once

#include <QByteArray>

namespace orv::testing {

// A line from (0, 0) to (100, 100) on one layer, and one from (0, 0) to (100, 0) on another.
inline QByteArray Dwg() {
  return qUncompress(QByteArray::fromBase64(
      "AAAMRHja7VaLT1NXGD+ntLSUV4tlahEBocpDstvS+mbc2we00OK9ttUZH1hp0TIVRdmiTlPxssEmCyCd6GKC85G1"
      "02wYWTTGWJM6w6IBFXxsbKLCnMZFppL5ZvfRFs00/gHb155+537n9/vd736954Fp5IhcBWiLhb3Ub8LY8SCcvoQQ"
      "gAtUgxc5AEykApyWSADWUp2wyCgAaA4XpTpcqsOzUT8bqRax3t1anL6zWjqwGOsr2T3DBIY/gqOBBFBCYJgyCFij"
      "Y3Tjge0CugEQHHnVrn4hA7+M2QFp/xfls0Ijr+Jfx06SreR3T0lP3z3vp7zdWlEWg+n7uelRVsfly0u/UfmWHr/X"
      "3bkxKfX5b9M8JR8vP1q8MqfkIIPig6ST1i43uqA8XxZFJKP2CO6+cG8DOTYca7BLm50oltYx8UAZZZWzb5TTvqz/"
      "hdfrdTE3jgkbZDM4D9Gi+pYbeNiKpQu59CPMypf5yr+PaxefjlOJ3XE6odcL3mLecgcvQu1lrPUtWOGBAzjenEkh"
      "PZxZ76FfXsazFtf7HmaNe8aO9+exPqyB9bGaJ60iyQRO+x+9seq2Tt+hDVPDur5d+4h5oLLpqD1Iq5Vak/Vx3C0X"
      "uDuIFAnare+WSCSx9x48febX+o1+ix/3L/S/71/iR/16vwdD/TxIeDAMTYoBYF/DdXdNc9+V3v72+pazvUfOb/P1"
      "Hun3Xa1t39lwjvT5OtyN23rcaSpFqQMpUyDZilLFtGylYuqU7Om2nCnZjhxHqR1RTVfY5AiRTCQSYwkpkZA33Dn8"
      "YPjZ8PAxK0L29XJSzsxt3bqjoK3pbGv9Hv9Rv+fRaV/vw5JbnT98Rj9Brq9y8cyCmXP5M/JSI1vHIIaqGGAU0SPa"
      "chSRJ8qTDy2YCIxrUCpS4IzKNFXYHStKzKttpQ7UCuYI6qq31N6PUEcYap+45u1KCyD1GVGZuG21o/JVZJ2QA+vi"
      "XNi6WGBsYu5xm4MiKeNSJtU+jwdGepaBggyIaHzRfGwUguNEwgaTFBh/pwcMt8PNjtKKVfaXRv0PooEpjh7VOSGl"
      "lNq+QApMy+mXTX9bYF5nW2W3VdrVS4QNOqNEhxbbxKCYhWfQ8AS5VD42/dxoWFxGTWWQ7+Sr1xtt6x2VhRj4rxsm"
      "QfBPLKHSeKjSqFdUlH7wf2mY0hxfI4XFK5jS3BZqKlatc66qqqha+391mOqY7grBbGYV0d1Bkb5G6opZWHVeFHFt"
      "jQY4MwnzmUk40aHbBfBldOEMHn4mVrrO+aEDZbUaA5pp6L8W/xbWG9A9b8hjMC/oE8Fmtqt3BT3+WgofPgr4p2bz"
      "HMGp6upqV7yaSpddrJh0ZdwnowD+K3NvJxfTYFqUKw7jgcWTYgAhYXAeCChgWs2fmwGxDPVRwIzQWqQVDD7mLFiE"
      "MhvKwbWDgV0nsA3FBJ4zN/aOC8VrhZf3rs4Vnsljt6FDndd30tYyABsCtBfJTssWav/h6+MWaUkiLO9k5737gsbq"
      "6jopnfun0UJAMNhCqvA3/04E2Lt0CQr2K1O6EY/qRKO7bZPpVE198ykItatvFSmA9pKPyqFQpky5EihKOOsOu4IH"
      "CrYzubVMIJBlproakUyg/ZFhOd7MAmUCmUCY1rdkowhgVmahH1CmXORyeWJfT1EwMX0pkxhWc8rd8VJiqfogSb83"
      "SBoew4WFn2+hqos6Y1yifRKlRPdQ+dA/lJbBi+aJNyUacq1YJP3/lBix+bOtFg2OdxGjL+JWsaUJN4u6acKQckim"
      "tQzolDqGo5LH88TxBhPhkMfHMlST0VCsM1vmG3WaLpreI8K3iy0975jFhIQR4PqHdEqrTtvcX6Wcz6sX182v6dhf"
      "U9fmFu+vP7//xLGajoEYRsmswYw6o8Fs0YoYoSZLD26W0Ep4P5O7vdlCHRncKm0uk4tMxUuM3ySWRRPARwrIKFJE"
      "Ssgx5DgymUwj08nJJEIqyWnkrD3h0aCwiS4e6nWJUCMQJYUCd5jA+GvBAJbJBJJCCKycCYhHEKwGGAmwGjEhiprV"
      "mDwSYDUmhChqViNnJMBq5IYoGlZjVgihYTUUIwhWI3UkwGpkXwMr4dejYC0Hit/4eZ4PGwvhMSHsMcDHAFbAA3xY"
      "DMfBwXz4FYf+tungAAo7ImENhPuM8GgUTIGXiuC2COiE32HwZgG8K4RTKMzhk4ADu+gXLzNw5KaP2vQ1VxF4r+3B"
      "F5zDOvosHzx5/wOIbm61"));
}

}  // namespace orv::testing
