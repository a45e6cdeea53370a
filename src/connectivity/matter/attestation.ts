import './textDecoder'
import { p256 } from '@noble/curves/nist.js'
import { AsnConvert } from '@peculiar/asn1-schema'
import { Certificate } from '@peculiar/asn1-x509'
import { base64 } from '../../core/util/crypto'
import type { ApprovedCertificate } from './MatterLocalStore'

/** Reads a certificate in PEM or plain Base64. */
const readCertificate = (text: string): Certificate =>
  AsnConvert.parse(base64.decode(text.replace(/-----[^-]+-----|\s/g, '')), Certificate)

const isSignedBy = (certificate: Certificate, signer: Certificate): boolean =>
  p256.verify(
    new Uint8Array(certificate.signatureValue),
    new Uint8Array(certificate.tbsCertificateRaw!),
    new Uint8Array(signer.tbsCertificate.subjectPublicKeyInfo.subjectPublicKey),
    { format: 'der', lowS: false },
  )

/** Writes a key's id in one way, so that ids can be compared. */
const toKeyId = (text: string): string => text.replaceAll(':', '').toUpperCase()

/**
 * Whether a device's own certificate (`dac`) and that of its maker (`pai`) lead to one of these trusted roots. `paiAkid` is
 * the key id of the root to check.
 */
export function isAttested(
  roots: readonly ApprovedCertificate[],
  { paiAkid, pai, dac }: { paiAkid: string; pai: string; dac: string },
): boolean {
  const candidates = roots.filter(({ subjectKeyId }) => toKeyId(subjectKeyId) === toKeyId(paiAkid))
  return candidates
    .flatMap(({ certs = [] }) => certs)
    .some(({ pemCert }) => {
      try {
        const root = readCertificate(pemCert)
        const intermediate = readCertificate(pai)
        const device = readCertificate(dac)
        return isSignedBy(root, root) && isSignedBy(intermediate, root) && isSignedBy(device, intermediate)
      } catch {
        return false
      }
    })
}
